/*
 * Decides from the state of the network and the chosen view which buttons are enabled or pressed,
 * and whether the scene shows.
 */
#pragma once

#include "legacy/tree/NodeData.h"

namespace oriel {

enum class Button { CameraView, SideView, RotatePlus, RotateMinus, Exit, Spare };

// What the window offers in a state of the network.
constexpr bool OffersViews(int state) { return state >= legacy::Idle && state <= legacy::InError; }
// An error neither opens nor closes the scene, so the caller has to pass what was shown before it.
constexpr bool ShowsScene(int state, bool wasShown) { return state == legacy::InError ? wasShown : OffersViews(state); }

struct ButtonLook {
  bool isEnabled = false, isPressed = false;
};

constexpr ButtonLook GetLook(Button button, int state, bool isCameraView) {
  const bool offers = OffersViews(state);
  switch (button) {
    case Button::CameraView: return {offers, offers && isCameraView};
    case Button::SideView: return {offers, offers && !isCameraView};
    case Button::RotatePlus:
    case Button::RotateMinus: return {offers && !isCameraView};
    default: return {button == Button::Exit};
  }
}

}  // namespace oriel
