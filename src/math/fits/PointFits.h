#pragma once

#include "math/Frame.h"

// The rigid motion between two sets of points, matched column by column. A tolerance of 0 stands for the default one of
// `SingularValueRank`. The covariances, `FrameFromCovariance` and `FitFrame` take no memory: they run in every cycle.
namespace math {

// The spread of a about c: 3 x 3, divided by the number of columns.
void Covariance(const VectorArray& a, const Vector& c, FltMatrix& m);
// The sum of (p - cP) (q - cQ)^T over all columns of p, where directions (w = 0) are taken as they are.
void CrossCovariance(const VectorArray& p, const Vector& cP, const VectorArray& q, const Vector& cQ, FltMatrix& h);

// The frame that takes q to p, from their centroids and cross-covariance. It is a proper rotation even for mirrored or
// flat sets; the rank says how far to trust it: 3 or 2 determine it, 1 (points on a line) and 0 do not.
// False, with the identity frame, when h is not finite.
bool FrameFromCovariance(const Vector& cP, const Vector& cQ, const FltMatrix& h, Frame& f, FltMatrix& singularValues,
                         int* rank, double tolerance = 0);

// The axes of largest, middle and smallest spread, from the centroid and the covariance of a set.
void PrincipalAxesFrame(const Vector& c, const FltMatrix& m, Frame& f, FltMatrix& singularValues, int* rank,
                        double tolerance = 0);

// The frame f with b = f a in the least-squares sense. The answer is the rank plus 3, or 0, with the identity frame,
// when the sets differ in size or hold points that were not seen.
int FitFrame(const VectorArray& a, const VectorArray& b, Frame& f, FltMatrix* singularValues = nullptr,
             double tolerance = 0);
// Only the rotation: the answer is the rank.
int FitRotation(const VectorArray& a, const VectorArray& b, Frame& f, FltMatrix* singularValues = nullptr,
                double tolerance = 0);
// Points (w = 1 in a) and directions together: the answer is the rank, plus 3 when there are points.
int FitFrameMixed(const VectorArray& a, const VectorArray& b, Frame& f, FltMatrix* singularValues = nullptr,
                  double tolerance = 0);

// How far each f a lies from b.
FltArray FitResiduals(const VectorArray& a, const VectorArray& b, const Frame& f);

}  // namespace math
