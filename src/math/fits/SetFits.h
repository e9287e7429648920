#pragma once

#include <span>

#include "math/Axis.h"
#include "math/fits/GeometrySets.h"

// Pairing points with reference points, and fits of other things than points.
namespace math {

// For each reference point in turn the next point that is closer than maxDistance. False, with the indices found so
// far, when the points run out.
bool MatchInOrder(const VectorArray& points, const VectorArray& reference, FltArray& indices, double maxDistance);
// The point nearest to each target, the first of equally near ones; nothing when there are no points.
void NearestIndices(const VectorArray& points, const VectorArray& targets, FltArray& indices);

// A turn about z, from the first two rows: b = R a over all columns. The answer is the rank, 2 when it is determined.
int FitRotation2D(const FltMatrix& a, const FltMatrix& b, Frame& f, double tolerance = 0);
// The same from the upper left 2 x 2 blocks: a R = b.
int FitRotation2DBlock(const FltMatrix& a, const FltMatrix& b, Frame& f, double tolerance = 0);

// The motion from the axes of a to those of b: the rank of the rotation, plus 1 when the axes of a have a nearest
// point.
int FitAxisSets(const TAxisSet& a, const TAxisSet& b, Frame& f, double tolerance = 0);
// The motion from the frames of a to those of b: the rank of the rotation plus 3.
int FitFrameSets(const FrameSet& a, const FrameSet& b, Frame& f, double tolerance = 0);

// Brings the views of several cameras together, one for each frame, from points that pairs of them have in common:
// p[r * views + j] in the coordinates of view r are the points q[r * views + j] in those of view j. View 0 stays; every
// other frame is moved so that it takes its view's points onto those of view 0. The points are merged and moved with
// them.
bool AlignViews(std::span<VectorArray> p, std::span<VectorArray> q, std::span<Frame> frames);

}  // namespace math
