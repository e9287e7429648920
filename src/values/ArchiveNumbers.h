#pragma once

#include <span>

#include "archive/Archive.h"

// For archives that store plain numbers, and not the types that these had.

template <class T>
constexpr bool isArchiveNumber = !std::same_as<T, std::string> && !std::same_as<T, bool>;
bool WantsNumbers(ArchiveValues::Target values);

// Answers false and stores nothing when there are more or fewer numbers than values, or when the values' type cannot
// hold one of the numbers.
bool StoreNumbers(std::span<const double> numbers, ArchiveValues::Target values);
