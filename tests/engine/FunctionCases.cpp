/*
 * Builds the table of calls that the calculator functions are tested with. Each case holds the
 * name of a function, its parameters, its operands and the expected result. Three builders supply
 * them, for plain values, for poses made from vectors and for markers registered to a model, and
 * AllCases joins their lists. The results include the quality and the number after it, so a case
 * also fixes how these two pass through a function.
 */
#include "engine/FunctionCases.h"

// Numbers with more than a few digits were computed with GNU Octave.
namespace calculator {
namespace {

// In a Scalar the value is followed by its quality and one more number. Add1D keeps the largest
// quality, 5 of 0, 5 and 3, and adds the last numbers, 1 + 2 + 3 = 6. Multiply multiplies the last
// ones, 0.5 * 4 = 2, and Scale3D keeps that of its first operand.
std::vector<Case> ValueCases() {
  using math::Frame;
  // A frame is given by its three axes and its position. GetAxis takes -0.5 for axis 0 and 2.9 for
  // axis 2 of p, so its parameter is cut off towards zero and not rounded.
  const Frame p({0.36, 0.48, -0.8}, {-0.8, 0.6, 0}, {0.48, 0.64, 0.6}, {10, -20, 30});
  // Transform3D moves (5, 7, -4) by t to 5 * (0, 0.6, 0.8) + 7 * (0, -0.8, 0.6) - 4 * (1, 0, 0) +
  // (1, 2, 3) = (-3, -0.6, 11.2). The inverse subtracts the position first and then projects on
  // the axes.
  const Frame t({0, 0.6, 0.8}, {0, -0.8, 0.6}, {1, 0, 0}, {1, 2, 3});
  // Keeps the rotation of p, for results in which only the position is computed.
  // AverageAndSelect6D, for one, averages the positions, (10 + 1) / 2 = 5.5, but takes the
  // rotation of the first pose.
  const auto movedTo = [&](double x, double y, double z) { return Frame(p.rotation(), math::Vector(x, y, z)); };
  // The second parameter of Switch1D says how to choose. Modes 0 and 1 take the smallest and
  // largest value, 2 and 3 the same of the last number, 4 and 5 of the quality. The 1 with quality
  // 101 is passed over except in mode 5, which looks for the worst quality. Of the two equal
  // values 2, the first wins.
  const Operand selects = List({Scalar(5, 3, 1), Scalar(2, 9, 7), Scalar(2, 1, 4), Scalar(1, 101, 0)});
  const Operand numbers = List({Scalar(10), Scalar(11, 2, 3), Scalar(12), Scalar(13)});
  // Neither value can be compared, one for its quality and one for not being a number, so mode 0
  // finds nothing and the result is invalid. Mode 4 looks at the quality alone and still picks the
  // second.
  const Operand unknown = List({Scalar(1, 101), Scalar(notANumber)});
  // With {4, 3} the first four points count and three must be valid: the one with quality 200 is
  // left out, and the others average to (2, 3, 4). If too few are valid, the average stays but the
  // quality becomes the worst one, and at least 101, as the case {1, 2} shows.
  const Operand points =
      Window({Point(0, 0, 0), Point(9, 9, 9, 200), Point(2, 4, 6, 7), Point(4, 5, 6), Point(50, 50, 50)});
  // The average has the rotation of the first valid pose. If too few are valid, the result is the
  // unit frame, unlike with points, where the average of the valid ones remains.
  const Operand poses = Window({Pose(t, 150), Pose(movedTo(1, 2, 3), 4), Pose(t)});
  // The amplitude is the largest distance of a valid item from the first operand, 6 - 3.5 = 2.5;
  // the 100 is not valid. The standard deviation divides by one less than the count: 2, 4, 4, 6
  // give the square root of 8 / 3.
  const Operand scalars = Window({Scalar(2), Scalar(4, 3), Scalar(4), Scalar(6), Scalar(100, 400)});
  // Items and weights are paired from the newest on: 2 * 0.5 + 4 * 0.3 - 4 * 0.2 = 1.4. The
  // weights add up to 0.6 and are not normalised, so three poses at (1, 2, 3) give (0.6, 1.2,
  // 1.8).
  const Operand weights = Window({Scalar(0.5), Scalar(0.3, 8), Scalar(-0.2)});

  // CircularIncrement rounds down, adds 1 and starts again at its parameter: 3.7 gives 4, 4 gives
  // 0, and -0.2 becomes -1 and then 0. A value that is not a number also gives 0, and the quality
  // of the operand is dropped.
  return {
      {"Add1D", {3}, {List({Scalar(1, 0, 1), Scalar(2, 5, 2), Scalar(4, 3, 3)})}, Scalar(7, 5, 6)},
      {"Add3D", {2}, {List({Point(1, 2, 3, 0, 1), Point(10, 20, 30, 300, 2)})}, Point(11, 22, 33, 300, 3)},
      {"AverageAndSelect6D", {2}, {List({Pose(p, 1, 2), Pose(t, 3, 4)})}, Pose(movedTo(5.5, -9, 16.5), 3, 6)},
      {"Subtract1D", {}, {Scalar(5, 1, 2), Scalar(7, 4, 3)}, Scalar(-2, 4, 5)},
      {"Subtract3D", {}, {Point(5, 6, 7, 4, 2), Point(1, 1, 9, 1, 3)}, Point(4, 5, -2, 4, 5)},
      {"Multiply", {}, {Scalar(2, 0, 0.5), Scalar(3, 1, 4)}, Scalar(6, 1, 2)},
      {"Scale3D", {}, {Point(1, 2, 3, 0, 5), Scalar(-2, 7, 9)}, Point(-2, -4, -6, 7, 5)},
      {"Scale6D", {}, {Pose(p, 0, 5), Scalar(0.5, 7, 9)}, Pose(movedTo(5, -10, 15), 7, 5)},
      {"CircularIncrement", {5}, {Scalar(3.7, 300, 8)}, Scalar(4)},
      {"CircularIncrement", {5}, {Scalar(4)}, Scalar(0)},
      {"CircularIncrement", {5}, {Scalar(-0.2)}, Scalar(0)},
      {"CircularIncrement", {5}, {Scalar(notANumber, invalid)}, Scalar(0)},

      {"Copy1D", {}, {Scalar(notANumber, 300, infinity)}, Scalar(notANumber, 300, infinity)},
      {"Copy3D", {}, {Point(1, 2, 3, 4, 5)}, Point(1, 2, 3, 4, 5)},
      {"Copy6D", {}, {Pose(p, 4, 5)}, Pose(p, 4, 5)},
      {"Switch1D", {4, 0}, {selects, numbers}, Scalar(11, 2, 3)},
      {"Switch1D", {4, 1}, {selects, numbers}, Scalar(10)},
      {"Switch1D", {4, 2}, {selects, numbers}, Scalar(10)},
      {"Switch1D", {4, 3}, {selects, numbers}, Scalar(11, 2, 3)},
      {"Switch1D", {4, 4}, {selects, numbers}, Scalar(12)},
      {"Switch1D", {4, 5}, {selects, numbers}, Scalar(13)},
      {"Switch1D", {2, 0}, {unknown, unknown}, Scalar(notANumber, invalid, infinity)},
      {"Switch1D", {2, 4}, {unknown, List({Scalar(0), Scalar(notANumber, 3)})}, Scalar(notANumber, 3)},
      {"Switch3D",
       {2, 1},
       {List({Scalar(1), Scalar(2)}), List({Point(1, 2, 3), Point(4, 5, 6, 7, 8)})},
       Point(4, 5, 6, 7, 8)},
      {"Switch6D", {2, 1}, {List({Scalar(1), Scalar(2)}), List({Pose(t), Pose(p, 7, 8)})}, Pose(p, 7, 8)},

      {"Distance3D", {}, {Point(1, 1, 1, 0, 1), Point(4, 5, 1, 9, 2)}, Scalar(5, 9, 3)},
      {"Distance6D", {}, {Pose(p, 2, 1), Pose(movedTo(10, -17, 34), 0, 2)}, Scalar(5, 2, 3)},
      {"DotProduct", {}, {Point(1, 2, 3, 0, 1), Point(4, 5, 6, 9, 2)}, Scalar(32, 9, 3)},
      {"Transform3D", {}, {Point(5, 7, -4, 0, 1), Pose(t, 300, 2)}, Point(-3, -0.6, 11.2, 300, 1)},
      {"InverseTransform3D", {}, {Point(5, 7, -4, 0, 1), Pose(t, 300, 2)}, Point(-2.6, -8.2, 4, 300, 1)},
      {"Transform6D",
       {},
       {Pose(p, 0, 1), Pose(t, 300, 2)},
       Pose({{-0.8, -0.168, 0.576}, {0, -0.96, -0.28}, {0.6, -0.224, 0.768}, {31, 24, -1}}, 300, 1)},
      {"InverseTransform6D",
       {},
       {Pose(p, 0, 1), Pose(t, 300, 2)},
       Pose({{-0.352, -0.864, 0.36}, {0.36, -0.48, -0.8}, {0.864, -0.152, 0.48}, {8.4, 33.8, 9}}, 300, 1)},

      {"GetPosition", {}, {Pose(p, 4, 5)}, Point(10, -20, 30, 4, 5)},
      {"GetAxis", {-0.5}, {Pose(p, 4, 5)}, Point(0.36, 0.48, -0.8, 4, 5)},
      {"GetAxis", {2.9}, {Pose(p, 4, 5)}, Point(0.48, 0.64, 0.6, 4, 5)},

      {"AverageValid3D", {4, 3}, {points}, Point(2, 3, 4, 7)},
      {"AverageValid3D", {4, 4}, {points}, Point(2, 3, 4, 200)},
      {"AverageValid3D", {1, 2}, {points}, Point(0, 0, 0, 101)},
      {"AverageValid3D", {1, 1}, {Point(9, 9, 9, 200)}, Point(0, 0, 0, 200)},
      {"AverageValid6D", {3, 2}, {poses}, Pose(movedTo(1, 2, 3), 4)},
      {"AverageValid6D", {3, 3}, {poses}, Pose(Frame(), 150)},
      {"AmplitudeValid1D", {4, 4}, {Scalar(3.5, 500), scalars}, Scalar(2.5, 500)},
      {"AmplitudeValid1D", {5, 5}, {Scalar(3.5), scalars}, Scalar(2.5, 400)},
      {"AmplitudeValid3D", {4, 1}, {Point(2, 4, 0), points}, Scalar(std::sqrt(41), 7)},
      {"AmplitudeValid6D", {3, 1}, {Pose(movedTo(1, 2, 8)), poses}, Scalar(5, 4)},
      {"StandardDeviation1D", {4}, {scalars}, Scalar(1.63299316185545, 3)},
      {"Convolve1D", {3}, {scalars, weights}, Scalar(1.4, 8)},
      {"Convolve3D",
       {3},
       {Window({Point(1, 2, 3), Point(4, 5, 6, 9), Point(7, 8, 10)}), weights},
       Point(0.3, 0.9, 1.3, 9)},
      {"Convolve6D",
       {3},
       {Window({Pose(movedTo(1, 2, 3)), Pose(t, 9), Pose(t)}), weights},
       Pose(movedTo(0.6, 1.2, 1.8), 9)},
  };
}

std::vector<Case> PoseCases() {
  // The pose stands at the first operand, and line is the direction of the second, (2, 4, 4)
  // divided by its length of 6.
  const math::Vector from(5, 6, 7), line(1 / 3., 2 / 3., 2 / 3.);
  // This is the third operand without its part along line, brought to length 1. Up is the cross
  // product of line and side, so the three are perpendicular to each other.
  const math::Vector side(0.918664829338845, -0.0706665253337573, -0.388665889335665);
  const math::Vector up(-0.211999576001272, 0.741998516004452, -0.635998728003816);
  const Operand p = Point(5, 6, 7, 1, 4), q = Point(2, 4, 4, 3, 9), r = Point(3, 0, -1, 2, 9);
  // If no axes can be formed, the position is kept and the quality is 2100. The rotation then
  // depends on the first parameter: none for 21, half a turn about Z for 20.
  const Value unturned = Pose({{1, 0, 0}, {0, 1, 0}, {0, 0, 1}, from}, 2100, 4);
  const Value turned = Pose({{-1, 0, 0}, {0, -1, 0}, {0, 0, 1}, from}, 2100, 4);
  // The first parameter names two axes by its digits, the tens for line and the units for side,
  // with 0, 1 and 2 for X, Y and Z. So 12 puts line on Y and side on Z, and the remaining axis
  // makes the frame right-handed. With 20 the X axis is minus side.
  return {
      {"MakePose", {1, 1, 1}, {p, q, r}, Pose({line, side, up, from}, 3, 4)},
      {"MakePose", {2, 1, 1}, {p, q, r}, Pose({line, -up, side, from}, 3, 4)},
      {"MakePose", {10, 1, 1}, {p, q, r}, Pose({side, line, -up, from}, 3, 4)},
      {"MakePose", {12, 1, 1}, {p, q, r}, Pose({up, line, side, from}, 3, 4)},
      {"MakePose", {20, 1, 1}, {p, q, r}, Pose({-side, -up, line, from}, 3, 4)},
      {"MakePose", {21, 1, 1}, {p, q, r}, Pose({-up, side, line, from}, 3, 4)},
      // Too short, and parallel.
      {"MakePose", {21, 7, 1}, {p, q, r}, unturned},
      {"MakePose", {20, 1, 1}, {p, q, q}, turned},
  };
}

// Five markers of a probe 1.6 m away, measured with errors of a few tenths. The fourth looks away from the cameras.
std::vector<Case> MarkerCases() {
  using math::Frame;
  const Value a = Point(120.11, -60.04, 1600.3, 3), b = Point(91.32, -26.53, 1575.88);
  const Value c = Point(185.63, -19.67, 1577.95), d = Point(154.92, -76.93, 1597.3), e = Point(78.74, -80.97, 1577.81);
  // Unseen has the coordinates of e but a quality of 101. A function that leaves it out works with
  // four markers, and one that lets it in must find the same pose as with all five. Reflection is
  // d shifted by 60 in y and 20 in z.
  const Value unseen = Point(78.74, -80.97, 1577.81, 101), reflection = Point(154.92, -16.93, 1617.3);
  const Operand all = List({a, b, c, d, e}), four = List({a, b, c, d, unseen}),
                reflected = List({a, b, c, reflection, e});
  const Operand model =
      List({Point(0, 0, 0), Point(50, 0, 0), Point(0, 80, 5), Point(-30, 20, 15), Point(20, -40, 25)});
  // If this value entered a calculation, the result would not be a number either, so the finite
  // results show that it is not used.
  const Operand any = Scalar(notANumber);

  // This leads from the cameras to the model, and RegisterPose gives its inverse, the pose of the
  // model as the cameras see it.
  const Frame transform({-0.569394555873519, 0.814584947177263, 0.110639972766687},
                        {0.666460158463044, 0.536210182291339, -0.517986001344151},
                        {-0.481269879509421, -0.22120127540162, -0.848203571578005},
                        {878.254339987652, 288.363508126467, 1312.80120437615});
  const Frame fromFour({-0.570327254566231, 0.665281783872975, -0.481795569454243},
                       {0.814179017351786, 0.535544405657489, -0.224287131313964},
                       {0.108808779071478, -0.520184907139529, -0.847094039632681},
                       {119.948116943679, -59.9065945251048, 1600.10912632828});
  const Frame weighted({-0.569488419368086, 0.666908829046248, -0.480536735271926},
                       {0.814519671951774, 0.536519933631864, -0.220689974442057},
                       {0.110637444878368, -0.517087008689856, -0.848752249619972},
                       {119.944030375096, -59.955212416106, 1599.98045621747});
  const Frame withoutReflection({-0.569488924512704, 0.666908887771348, -0.480536055118601},
                                {0.814519552950853, 0.53651943250869, -0.220691631924041},
                                {0.11063572080529, -0.517087452905345, -0.848752203726009},
                                {119.94404609087, -59.9552228963802, 1599.98041030323});
  const Frame refined({-0.570052928000287, 0.667480482692679, -0.479071460747399},
                      {0.814322313273613, 0.536488253286006, -0.22149384684646},
                      {0.109173391369014, -0.516381796068063, -0.849370950354738},
                      {119.947317399804, -59.9576482736354, 1599.9759009559});
  const Frame refinedFromNear({-0.570779370628784, 0.667620306039846, -0.47801049886783},
                              {0.81398707486984, 0.536544437866102, -0.22258730453418},
                              {0.107870070035441, -0.516142609322475, -0.849682796596669},
                              {119.968599333755, -59.9622994306694, 1599.99574099658});
  const Frame refinedFromFour({-0.57096843790533, 0.667164556454843, -0.478420837261883},
                              {0.813966352040042, 0.536006806323728, -0.223954194694507},
                              {0.107022524089903, -0.517289240353066, -0.849092469141244},
                              {119.961308022377, -59.9404343397413, 1600.07723083856});

  // The lists have different lengths and are joined with +, so the order of joining is the order
  // of a function's parameters. The first limit is the number of points. Valid keeps out the
  // quality of 101, and anything lets it in.
  const std::vector<double> limits{5, 0.01, 100, 10}, valid{100, 100}, anything{32767, 32767};
  // There are five numbers for each marker, the last three of which form a vector of length 1,
  // such as (0.6, 0, 0.8).
  const std::vector<double> axes{0.2, 0.5, 0,   0, 1,    0.3, 0.95, 0.6, 0,   0.8, 0.2,   0.9, 0,
                                 0.6, 0.8, 0.4, 1, -0.8, 0,   0.6,  0.3, 0.7, 0,   -0.28, 0.96};
  const std::vector<double> outliers{0, 1, 0.5, 1, 2, 500, 300, 200}, mean{100, 50, 25};
  // The warning and the error are each followed by their own copy of mean. The three cases that
  // use this expect the same pose and differ only in its quality.
  const auto residuals = [&](double warning, double error) {
    return limits + valid + outliers + std::vector{warning} + mean + std::vector{error} + mean + axes;
  };
  // Three points lie in a plane, so the third axis does not come from the data. It has to be (0,
  // 0, -1) here, because X goes to (0, 1, 0) and Y to (1, 0, 0), and the opposite sign would be a
  // mirror image.
  const Operand flat = List({Point(0, 0, 0), Point(2, 0, 0), Point(0, 3, 0)});
  const Operand halfTurned = List({Point(5, 5, 5), Point(5, 7, 5), Point(8, 5, 5)});
  // Two valid points do not determine a pose, so the unit frame is expected, with a quality of its
  // own.
  const Operand tooFew = List({a, b, unseen, unseen, unseen});
  return {
      {"RegisterPose", {3, 0.01, 100, 0}, {any, halfTurned, flat}, Pose({{0, 1, 0}, {1, 0, 0}, {0, 0, -1}, {5, 5, 5}})},
      {"RegisterPose", limits, {any, tooFew, model}, Pose(Frame(), 280, infinity)},
      {"RegisterTransform", limits, {any, all, model}, Pose(transform, 3)},
      {"RegisterTransformFiltered", limits + valid, {any, four, model}, Pose(Inverse(fromFour), 3)},
      {"RegisterTransformFiltered", limits + anything, {any, four, model}, Pose(transform, 101)},
      {"RegisterPose", limits, {any, all, model}, Pose(Inverse(transform), 3)},
      {"RegisterPose", limits, {any, four, model}, Pose(fromFour, 3)},
      {"RegisterPoseFiltered", limits + anything, {any, four, model}, Pose(Inverse(transform), 101)},
      {"RegistrationResidual", limits, {all, model}, Scalar(0.182807592823825, 3)},
      {"RegistrationResidualFiltered", limits + valid, {four, model}, Scalar(0.152026554522886, 3)},
      {"FindProbePose", limits + axes, {any, all, model}, Pose(weighted, 3)},
      {"FindProbePoseFiltered", limits + anything + axes, {any, four, model}, Pose(weighted, 101)},
      {"FindProbePoseReflectionFiltered", residuals(0, 2), {any, reflected, model}, Pose(withoutReflection, 3)},
      {"FindProbePoseReflectionFiltered", residuals(1, 2), {any, reflected, model}, Pose(withoutReflection, 70)},
      {"FindProbePoseReflectionFiltered", residuals(1, 1), {any, reflected, model}, Pose(withoutReflection, 220)},
      {"FindProbePose2", limits, {any, all, model}, Pose(refined, 3)},
      {"FindProbePose2", limits + std::vector{400., 1.}, {any, all, model}, Pose(refinedFromNear, 3)},
      {"FindProbePose2Filtered", limits + valid, {any, four, model}, Pose(refinedFromFour, 3)},
  };
}

}  // namespace

std::vector<Case> AllCases() {
  std::vector<Case> cases;
  // The braces make a temporary array that lives until the loop ends, so the reference to each
  // list stays valid.
  for (const auto& more : {ValueCases(), PoseCases(), MarkerCases()}) {
    cases.insert(cases.end(), more.begin(), more.end());
  }
  return cases;
}

}  // namespace calculator
