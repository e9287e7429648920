/*
 * Turns a picture's name into a bitmap bundle: Find picks a fragment of SVG, Render wraps it in a
 * document with a common pen and swaps the $ names for colours, and the toolkit makes bitmaps of
 * the result. StatusIcon composes its fragment at run time and joins the path at Render. Nothing
 * is kept between calls, so each one builds the text anew and goes by the window colours of that
 * moment.
 */
#include "gui/Pictures.h"

#include <wx/settings.h>

#include <string>
#include <string_view>

namespace gui {
namespace {

// One palette, one grid of 16 units and one stroke make them a family: every shape has a navy outline, 1 unit wide,
// unless it says otherwise. Straight outlines lie on half units, where they are sharp. What would be lost on a dark
// window is drawn in $ink, which is pale there.
constexpr std::pair<std::string_view, std::string_view> palette[] = {
    {"$navy", "#17486b"},  {"$blue", "#2fa4d6"},  {"$ice", "#bfe6f7"},  {"$pale", "#e8eef2"},
    {"$steel", "#a9bccb"}, {"$slate", "#6b7580"}, {"$amber", "#ffd84a"}};

// Holds the inner part of an SVG and the size of its grid, in units and not in pixels. The text is
// not owned, so it has to live until Render has returned.
struct Drawing {
  const char* shapes;
  int width = 16, height = 16;
};

// A shape inherits a navy pen and no fill from the group that Render puts around it, and names
// only what differs. Shapes are painted in order, later ones on top. The grid is 16 by 16 unless a
// width and a height follow the text.
constexpr Drawing Find(Picture picture) {
  switch (picture) {
    // The water repeats the plate's corner radius of 3 in its arcs; with square corners it would
    // stick out at the bottom.
    case Picture::Tarn:  // a mountain lake
      return {R"(<g stroke="none"><rect width="16" height="16" rx="3" fill="$navy"/>
        <path d="M1 11 L6 3 L9 8 L11 5.5 L15 11 Z" fill="$pale"/>
        <path d="M6 3 L9 8 L7.2 11 L4.5 11 L6.5 7 Z" fill="$steel"/>
        <path d="M0 11 H16 V13 A3 3 0 0 1 13 16 H3 A3 3 0 0 1 0 13 Z" fill="$blue"/></g>
        <path d="M3.5 13.5 H7.5 M10 13.5 H12.5" stroke="$ice"/>)"};
    case Picture::TarnError:
      return {R"(<g stroke="none"><rect width="16" height="16" rx="2" fill="#c62222"/>
        <path d="M7 2 H9 V10 H7 Z M7 12 H9 V14 H7 Z" fill="#ffffff"/></g>)"};
    // The navy shape at opacity 0.2 repeats the right half of the bob, from x 8 on, and shades it.
    // A change to the bob's outline has to be made in both paths.
    case Picture::Plumb:  // a bob on its line, above its mark
      return {R"(<path d="M3 0 H13 A3 3 0 0 1 16 3 V13 A3 3 0 0 1 13 16 H3 A3 3 0 0 1 0 13 V3 A3 3 0 0 1 3 0 Z"
          fill="$navy" stroke="none"/>
        <path d="M8 0.5 V4" stroke="$pale" stroke-width="0.7"/>
        <g stroke="none"><path d="M7 3.5 H9 V5 L11 7 L8 13 L5 7 L7 5 Z" fill="$amber"/>
        <path d="M8 3.5 H9 V5 L11 7 L8 13 Z" fill="$navy" opacity="0.2"/></g>
        <path d="M3.5 14 H6.5 M9.5 14 H12.5" stroke="$blue"/>)"};
    case Picture::PlumbClassic:  // the same bob, by daylight
      return {R"(<rect x="0.5" y="0.5" width="15" height="15" rx="2.5" fill="$ice"/>
        <path d="M7 3.5 H9 V5 L11 7 L8 12.5 L5 7 L7 5 Z" fill="$amber" stroke-width="0.7"/>
        <path d="M8 0.5 V3.5" stroke-width="0.7"/><path d="M3.5 13.5 H6.2 M9.8 13.5 H12.5"/>)"};
    case Picture::Oriel:  // a marker between three axes
      return {R"(<rect width="16" height="16" rx="3" fill="$navy" stroke="none"/>
        <path d="M6.5 2.5 V9.5 H13.5 M6.5 9.5 L2.5 13.5" stroke="$pale"/>
        <circle cx="10.8" cy="5.5" r="1.8" fill="$amber" stroke="none"/>)"};
    // The lines come first, so that the bar and the marker cover their ends. The bar is navy
    // itself and needs its $ink outline to stand out from a dark window.
    case Picture::OstraLogo:  // three sensors that look at one marker
      return {R"(<path d="M3 5 L8 13 L13 5 M8 5 V13" stroke="$blue" stroke-width="0.6"/>
        <rect x="0.5" y="1" width="15" height="4" rx="1.5" fill="$navy" stroke="$ink"/>
        <path d="M3 2.4 V3.6 M8 2.4 V3.6 M13 2.4 V3.6" stroke="$ice" stroke-width="1.4"/>
        <circle cx="8" cy="13" r="2" fill="$amber" stroke-width="0.7"/>)"};
    // The amber slice starts at the centre, 8 9, and spans about 60 degrees. Its radius of 4.2
    // keeps it inside the face, which has 5.
    case Picture::Timewright:  // a stopwatch
      return {R"(<rect width="16" height="16" rx="3" fill="$navy" stroke="none"/>
        <path d="M6.5 2 H9.5 M8 2 V4" stroke="$blue"/><circle cx="8" cy="9" r="5" fill="$pale" stroke="none"/>
        <path d="M8 9 V4.8 A4.2 4.2 0 0 1 11.6 6.9 Z" fill="$amber" stroke="none"/><path d="M8 9 L10.8 7.4"/>)"};
    // The name is made of strokes, not of SVG text, so it depends on no font. It takes $ink
    // because it lies on the bare window, while the pulses have a plate behind them.
    case Picture::HaldenLogo:  // the pulses of two markers, and the name
      return {R"(<rect x="4" y="7.5" width="40" height="40" rx="7" fill="$navy" stroke="none"/>
        <path d="M9 36 H14 V19 H21 V36 H27" stroke="$amber" stroke-width="2.6"/>
        <path d="M27 36 V19 H34 V36 H39" stroke="$blue" stroke-width="2.6"/>
        <path stroke="$ink" stroke-width="3.4" d="M57 17 V38 M74 17 V38 M57 27.5 H74 M82 38 L91.5 17 L101 38
          M85.5 31 H97.5 M109 17 V38 H123 M131 17 V38 H138 A10.5 10.5 0 0 0 138 17 Z M171 17 H157 V38 H171
          M157 27.5 H168 M180 38 V17 L197 38 V17"/>)",
              220, 55};
    case Picture::CorvexLogo:  // three markers, and the name
      return {R"(<g stroke="$ink"><path d="M8 26 L18 9 L28 26 Z" stroke-width="2"/>
        <g fill="$blue" stroke-width="2"><circle cx="8" cy="26" r="3.5"/><circle cx="28" cy="26" r="3.5"/>
        <circle cx="18" cy="9" r="3.5" fill="$amber"/></g>
        <path stroke-width="2.6" d="M53 13 A7.5 7.5 0 1 0 53 23 M58 18 A7.5 7.5 0 1 0 73 18 A7.5 7.5 0 1 0 58 18
          M79 25.5 V10.5 H85 A4.2 4.2 0 0 1 85 19 H79 M85 19 L90 25.5 M94 10.5 L100.5 25.5 L107 10.5
          M123 10.5 H113 V25.5 H123 M113 18 H121 M128.5 10.5 L141 25.5 M141 10.5 L128.5 25.5"/></g>)",
              154, 35};
    case Picture::OstraController:
      return {R"(<rect x="0.5" y="3.5" width="15" height="9" rx="1.5" fill="$steel"/>
        <path d="M3 13.5 H4 M12 13.5 H13 M8.5 6.5 H12.5 M8.5 9.5 H12.5"/>
        <circle cx="4.5" cy="8" r="1.8" fill="$amber"/>)"};
    case Picture::OstraCamera:  // three line sensors on a beam
      return {R"(<g stroke="$ink"><path d="M8 10 V14.5 M8 10.5 L4.5 14.5 M8 10.5 L11.5 14.5"/>
        <rect x="0.5" y="3.5" width="15" height="6" rx="2" fill="$navy"/></g>
        <g fill="$ice" stroke="none"><rect x="2" y="5" width="2" height="3"/><rect x="7" y="5" width="2" height="3"/>
        <rect x="12" y="5" width="2" height="3"/></g>)"};
    case Picture::WandPort:
      return {R"(<path d="M2.5 13.5 L7 9"/><circle cx="2.3" cy="13.7" r="1.3" fill="$navy"/>
        <path d="M5.5 7.5 L11.5 0.8 L15.2 4.5 L8.5 10.5 Z" fill="$blue"/>
        <circle cx="11.3" cy="4.7" r="1.4" fill="$amber" stroke="none"/>)"};
    // Repeats the outlines of WandPort in steel and pale, without the amber dot; a change of shape
    // concerns both.
    case Picture::NoWandPort:
      return {R"(<g stroke="$steel"><path d="M2.5 13.5 L7 9"/><circle cx="2.3" cy="13.7" r="1.3" fill="$steel"/>
        <path d="M5.5 7.5 L11.5 0.8 L15.2 4.5 L8.5 10.5 Z" fill="$pale"/></g>)"};
    case Picture::TesselProbePort:  // a body with markers on every face
      return {R"(<path d="M8 11 V14"/><circle cx="8" cy="14.2" r="1.2" fill="$navy"/>
        <path d="M8 0.5 L13.5 3.2 V8.3 L8 11 L2.5 8.3 V3.2 Z" fill="$blue"/><path d="M2.5 3.2 L8 6 L13.5 3.2 M8 6 V11"/>
        <circle cx="8" cy="3.2" r="1.3" fill="$amber" stroke="none"/>)"};
    // Each dot is a line only 0.1 long. The round caps set in Render turn it into a disc about 2
    // units wide; with flat caps it would be a sliver. SmartPort uses the same dots on another
    // fill.
    case Picture::StandardPort:
      return {R"(<circle cx="8" cy="8" r="6" fill="$pale"/>
        <path d="M6 6 h0.1 M10 6 h0.1 M6 10 h0.1 M10 10 h0.1" stroke-width="2"/>)"};
    case Picture::SmartPort:
      return {R"(<circle cx="8" cy="8" r="6" fill="$amber"/>
        <path d="M6 6 h0.1 M10 6 h0.1 M6 10 h0.1 M10 10 h0.1" stroke-width="2"/>)"};
    case Picture::MirelCamera:
      return {R"(<path d="M4.5 4 V2.5 H9.5 V4" fill="$blue"/>
        <rect x="0.5" y="4.5" width="15" height="9" rx="1.5" fill="$blue"/><circle cx="8" cy="9" r="3" fill="$ice"/>
        <circle cx="8" cy="9" r="0.7" fill="$navy"/>)"};
    case Picture::RLMirel:  // it watches a wheel
      return {R"(<circle cx="10.5" cy="8" r="4.3" fill="$pale" stroke-width="2"/>
        <circle cx="10.5" cy="8" r="1.4" fill="$amber"/>
        <rect x="0.5" y="2.5" width="3" height="11" rx="1" fill="$blue"/>)"};
    case Picture::MirelController:
      return {R"(<rect x="0.5" y="3.5" width="15" height="9" rx="1.5" fill="$blue"/>
        <path d="M3 13.5 H4 M12 13.5 H13"/><path d="M8.5 6.5 H12.5 M8.5 9.5 H12.5" stroke="$pale"/>
        <circle cx="4.5" cy="8" r="1.8" fill="$amber"/>)"};
    case Picture::Marker:  // it shines
      return {R"(<circle cx="8" cy="8" r="3" fill="$amber"/>
        <path d="M3 3 L4.3 4.3 M13 3 L11.7 4.3 M3 13 L4.3 11.7 M13 13 L11.7 11.7" stroke="$blue"/>)"};
    case Picture::LetterX: return {R"(<path d="M4 3 L12 13 M12 3 L4 13" stroke-width="1.6"/>)"};
    case Picture::LetterY: return {R"(<path d="M4 3 L8 8 L12 3 M8 8 V13" stroke-width="1.6"/>)"};
    case Picture::LetterZ: return {R"(<path d="M4 3 H12 L4 13 H12" stroke-width="1.6"/>)"};
    case Picture::Init:  // the settings go into the device
      return {R"(<rect x="1.5" y="11.5" width="13" height="3" rx="1" fill="$steel"/>
        <path d="M6.5 1.5 H9.5 V5.5 H12 L8 9.5 L4 5.5 H6.5 Z" fill="$blue"/>)"};
    case Picture::Start: return {R"(<path d="M3.5 2 L13.5 8 L3.5 14 Z" fill="$blue"/>)"};
    case Picture::Stop: return {R"(<rect x="2.5" y="2.5" width="11" height="11" rx="1" fill="$blue"/>)"};
    case Picture::Acknowledge:
      return {R"(<path d="M1.5 8.5 L3.5 6.5 L6 9 L12.5 2.5 L14.5 4.5 L6 13 Z" fill="$amber"/>)"};
    case Picture::Close:
      return {R"(<path d="M4.5 4.5 L11.5 11.5 M11.5 4.5 L4.5 11.5" stroke="$slate" stroke-width="2"/>)"};
    // The bar from x 5 to 11 reaches 2 units into each ring, as their inner ends lie at 7 and 9.
    // The rings have no fill, so the window shows through and the lines need $ink.
    case Picture::Link:
      return {
          R"(<g stroke="$ink"><rect x="0.5" y="5.5" width="6.5" height="5" rx="2.5"/>
        <rect x="9" y="5.5" width="6.5" height="5" rx="2.5"/>
        <path d="M5 8 H11" stroke-width="2"/></g>)"};
    case Picture::TreeView:
      return {R"(<rect x="0.5" y="1.5" width="15" height="13" fill="$pale"/>
        <rect x="0.5" y="1.5" width="6" height="13" fill="$blue"/>
        <path d="M2.5 4.5 H4.5 M3.5 7.5 H4.5 M3.5 10.5 H4.5" stroke="$pale"/>)"};
    case Picture::OutputView:
      return {R"(<rect x="0.5" y="1.5" width="15" height="13" fill="$pale"/>
        <rect x="0.5" y="8.5" width="15" height="6" fill="$blue"/>
        <path d="M2.5 10.5 H12.5 M2.5 12.5 H9.5" stroke="$pale"/>)"};
  }
  // Reached only by a value that no case lists, and gives an empty picture of 16 by 16. As the
  // switch has no default, compilers can warn when a new enumerator lacks its case.
  return {""};
}

// Switches off the inherited outline, which would add half a unit on each side and make a bar of 2
// units 3 wide. `colour` may be a $ name, as Render replaces those later.
std::string Rectangle(int x, int y, int width, int height, const std::string& colour, int corner = 0) {
  const auto attribute = [](const char* name, int value) {
    return std::string(" ") + name + "=\"" + std::to_string(value) + '"';
  };
  return "<rect" + attribute("x", x) + attribute("y", y) + attribute("width", width) + attribute("height", height) +
         attribute("rx", corner) + " stroke=\"none\" fill=\"" + colour + "\"/>";
}

// Seven bars, 6 pixels wide and 10 high, as on a measuring instrument.
std::string Digit(int digit, int x, const std::string& colour) {
  enum Bar { Top = 1, Middle = 2, Bottom = 4, UpperLeft = 8, LowerLeft = 16, UpperRight = 32, LowerRight = 64 };
  constexpr int bars[] = {Top | Bottom | UpperLeft | LowerLeft | UpperRight | LowerRight, UpperRight | LowerRight,
                          Top | Middle | Bottom | UpperRight | LowerLeft,
                          Top | Middle | Bottom | UpperRight | LowerRight,
                          Middle | UpperLeft | UpperRight | LowerRight};
  // The digit is the index, so it must lie from 0 to 4. For 2 the bits are 1 + 2 + 4 + 16 + 32 =
  // 55, and `add` skips the upper left and the lower right bar.
  const int lit = bars[digit];
  std::string shapes;
  const auto add = [&](Bar bar, int left, int y, int width, int height) {
    if (lit & bar) shapes += Rectangle(x + left, y, width, height, colour);
  };
  add(Top, 0, 3, 6, 2);
  add(Middle, 0, 7, 6, 2);
  add(Bottom, 0, 11, 6, 2);
  add(UpperLeft, 0, 3, 2, 6);
  add(LowerLeft, 0, 7, 2, 6);
  add(UpperRight, 4, 3, 2, 6);
  add(LowerRight, 4, 7, 2, 6);
  return shapes;
}

// Replaces each occurrence in place. The search goes on at the start of the inserted value, not
// behind it, so a value must not contain the name it replaces, and the name must not be empty:
// either would loop without end.
void Replace(std::string& text, std::string_view name, std::string_view value) {
  for (auto at = text.find(name); at != std::string::npos; at = text.find(name, at))
    text.replace(at, name.size(), value);
}

wxBitmapBundle Render(const Drawing& drawing, int height) {
  std::string svg = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 )" + std::to_string(drawing.width) + ' ' +
                    std::to_string(drawing.height) +
                    R"("><g fill="none" stroke="$navy" stroke-linecap="round" stroke-linejoin="round">)" +
                    drawing.shapes + "</g></svg>";
  // Comes before the palette, because $ink becomes another name that the loop below still has to
  // resolve; after it, "$pale" or "$navy" would stay in the SVG. The choice is fixed in the
  // bundle: a later change of the desktop's colours needs a new call.
  Replace(svg, "$ink", wxSystemSettings::GetAppearance().IsUsingDarkBackground() ? "$pale" : "$navy");
  for (const auto& [name, colour] : palette) Replace(svg, name, colour);
  // Keeps the proportions of the grid. Multiplying first matters in whole numbers: a grid of 154
  // by 35 at height 50 gives 7700 / 35 = 220, while 154 / 35 first would give 4 and a width of
  // 200.
  return wxBitmapBundle::FromSVG(svg.c_str(), wxSize(height * drawing.width / drawing.height, height));
}

}  // namespace

wxBitmapBundle Draw(Picture picture, int height) { return Render(Find(picture), height); }

// The default size stands for the bundle's own, so a square picture gives an icon of 64 by 64.
wxIcon ProgramIcon(Picture picture) { return Draw(picture, 64).GetIcon(wxDefaultSize); }

// Only the lack of controllers turns the plate to slate: 0 and 2 give a white 0 and an amber 2 on
// it. Each number has to be a single digit from 0 to 4, as Digit requires.
wxBitmapBundle StatusIcon(int controllers, int cameras) {
  const std::string shapes = Rectangle(0, 0, 16, 16, controllers ? "$navy" : "$slate", 2) +
                             Digit(controllers, 1, "#ffffff") + Digit(cameras, 9, "$amber");
  // `shapes` stays alive during the call, as the drawing only points to its text. The grid keeps
  // its default of 16 by 16, for which the digits are placed.
  return Render({shapes.c_str()}, 16);
}

}  // namespace gui
