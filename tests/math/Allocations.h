#pragma once

// How often this program has taken memory from the heap.
int Allocations();
