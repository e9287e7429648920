/*
 * Measures distances and dot products between two values, and moves points and poses by a
 * transform or its inverse. The places or frames are taken out of the operands and combined, and
 * Result wraps the outcome with the worse status and the first operand's time stamp. The measuring
 * functions add both qualities.
 */
#include "engine/functions/FunctionValues.h"

// Functions of two values. A transform adds nothing to the quality of what it moves; its status counts.
namespace engine {
namespace {

// For poses PlaceOf gives the origin, so their orientation has no influence. Places (0, 0, 0) and
// (3, 4, 0) are 5 apart.
template <class T>
ZValue1D DistanceBetween(const T& p, const T& q) {
  return Result(Distance(PlaceOf(p), PlaceOf(q)), p.GetQuality() + q.GetQuality(), WorstStatus(p, q), p);
}

// Nothing is normalised, so this is a cosine only for unit vectors: (1, 2, 3) and (4, 5, 6) give
// 32.
ZValue1D DotProduct(const ZValue3D& p, const ZValue3D& q) {
  return Result(Dot(p.GetVector(), q.GetVector()), p.GetQuality() + q.GetQuality(), WorstStatus(p, q), p);
}

ZValue3D Transform3D(const ZValue3D& position, const ZValue6D& transform) {
  return Result(transform.GetFrame() * position.GetVector(), position.GetQuality(), WorstStatus(position, transform),
                position);
}

// Frames do not commute: the transform has to stand on the left.
ZValue6D Transform6D(const ZValue6D& pose, const ZValue6D& transform) {
  return Result(transform.GetFrame() * pose.GetFrame(), pose.GetQuality(), WorstStatus(pose, transform), pose);
}

// Undoes Transform3D with the same transform, up to rounding.
ZValue3D InverseTransform3D(const ZValue3D& position, const ZValue6D& transform) {
  return Result(transform.GetFrame().backtransform(position.GetVector()), position.GetQuality(),
                WorstStatus(position, transform), position);
}

// Gives the pose as seen from the transform's frame; if both are equal, the result is the
// identity.
ZValue6D InverseTransform6D(const ZValue6D& pose, const ZValue6D& transform) {
  return Result(transform.GetFrame().backtransform(pose.GetFrame()), pose.GetQuality(), WorstStatus(pose, transform),
                pose);
}

constexpr FunctionRow rows[] = {
    {"Distance3D",
     {},
     {"point 1 (p)", "point 2 (q)"},
     "Euclidian distance between p and q",
     Compute<DistanceBetween<ZValue3D>>()},
    {"Distance6D",
     {},
     {"frame 1 (P)", "frame 2 (Q)"},
     "Euclidian distance between the origins of P and Q",
     Compute<DistanceBetween<ZValue6D>>()},
    {"DotProduct", {}, {"vector 1 (p)", "vector 2 (q)"}, "Dot product of p and q", Compute<DotProduct>()},
    {"Transform3D", {}, {"position (p)", "transform (T)"}, "transformed position (T * p)", Compute<Transform3D>()},
    {"Transform6D", {}, {"pose (P)", "transform (T)"}, "transformed pose (T * P)", Compute<Transform6D>()},
    {"InverseTransform3D",
     {},
     {"position (p)", "transform (T)"},
     "transformed position (inv(T) * p)",
     Compute<InverseTransform3D>()},
    {"InverseTransform6D",
     {},
     {"pose (P)", "transform (T)"},
     "transformed pose (inv(T) * P)",
     Compute<InverseTransform6D>()},
};

}  // namespace

extern const FunctionTable geometryFunctions{rows};

}  // namespace engine
