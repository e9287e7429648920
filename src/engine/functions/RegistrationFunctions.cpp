/*
 * Offers registration as six table rows made from three functors, each in a form with four
 * parameters and a filtered one with six. A functor hands FromMarkers a start value and a lambda
 * that fits, overwrites that value and answers a status. With fewer than three usable markers the
 * lambda is not called, and the start value goes into the result: a default frame or 0.
 */
#include "engine/functions/Registration.h"

namespace engine {
namespace {

struct RegisterTransform : Registration {
  using Registration::Registration;

  ZValue6D operator()(const ZValue1D& residualTolerance, List<ZValue3D> positions, List<ZValue3D> model) {
    return FromMarkers(positions, model, math::Frame(),
                       [&](math::Frame& transform) { return Register(residualTolerance.GetValue(), transform); });
  }
};

struct RegisterPose : Registration {
  using Registration::Registration;

  ZValue6D operator()(const ZValue1D& residualTolerance, List<ZValue3D> positions, List<ZValue3D> model) {
    return FromMarkers(positions, model, math::Frame(), [&](math::Frame& pose) {
      const int status = Register(residualTolerance.GetValue(), pose);
      // Register maps positions to model, so the inverse places the model among the positions. The
      // residual was judged before this, so the status still holds.
      pose.invert();
      return status;
    });
  }
};

struct RegistrationResidual : Registration {
  using Registration::Registration;

  ZValue1D operator()(List<ZValue3D> positions, List<ZValue3D> model) {
    return FromMarkers(positions, model, 0.0, [&](double& residual) {
      math::Frame transform;
      // Without a tolerance operand Fit is enough; it must come first, because MeanDistance reads
      // the distances it stores.
      const int status = Fit(transform);
      residual = MeanDistance();
      return status;
    });
  }
};

template <std::size_t count>
bool Accepts(Parameters parameters) {
  // The size is tested first, so that Registration::Accepts can index up to 3.
  return parameters.size() == count && Registration::Accepts(parameters);
}

constexpr Texts all = registrationParameters + statusParameters;
constexpr Texts lists{"positions (n points)", "model (n points)"};
constexpr Texts operands = Texts{"residual tolerance"} + lists;
constexpr char transform[] = "rigid body transformation mapping observed positions to model";
constexpr char residual[] = "scaled 1-norm of residual in registration";

constexpr FunctionRow rows[] = {
    {"RegisterPose", registrationParameters, operands, registeredPose, Compute<RegisterPose>(), Accepts<4>},
    {"RegisterPoseFiltered", all, operands, registeredPose, Compute<RegisterPose>(), Accepts<6>},
    {"RegisterTransform", registrationParameters, operands, transform, Compute<RegisterTransform>(), Accepts<4>},
    {"RegisterTransformFiltered", all, operands, transform, Compute<RegisterTransform>(), Accepts<6>},
    {"RegistrationResidual", registrationParameters, lists, residual, Compute<RegistrationResidual>(), Accepts<4>},
    {"RegistrationResidualFiltered", all, lists, residual, Compute<RegistrationResidual>(), Accepts<6>},
};

}  // namespace

// Without extern, a const at namespace scope would be visible in this source alone.
extern const FunctionTable registrationFunctions{rows};

}  // namespace engine
