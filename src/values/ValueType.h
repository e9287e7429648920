#pragma once

// The kinds of measured values; the numbers travel in messages.
enum class ZValueType : int { Scalar = 1, Point = 2, Pose = 3, Time = 4, Centroid = 5 };
