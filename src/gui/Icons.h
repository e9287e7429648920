#pragma once

#include <wx/bmpbndl.h>

// The pictures of the programs. They are drawn, not stored, so that they are sharp at any size.

wxBitmapBundle ProgramIcon();

// How many controllers and cameras are there, each from 0 to 4: two digits that can be read at 16 pixels.
wxBitmapBundle StatusIcon(int controllers, int cameras);
wxBitmapBundle ErrorIcon();
