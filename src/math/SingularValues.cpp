#include <algorithm>
#include <cmath>
#include <functional>
#include <limits>
#include <span>

#include "math/Decompositions.h"
#include "math/Elements.h"
#include "math/FltArray.h"
#include "math/Numeric.h"

namespace math {
namespace {

using elements::AddScaled;
using elements::Dot;

// The part of a column from a row down.
std::span<double> Below(int row, FltMatrix& m, int col) {
  return elements::Column(m, col).subspan(static_cast<std::size_t>(row));
}

void Rotate(FltMatrix& m, int p, int q, double c, double s) {
  const auto first = elements::Column(m, p), second = elements::Column(m, q);
  for (std::size_t i = 0; i < first.size(); ++i) {
    const double y = first[i], z = second[i];
    first[i] = y * c + z * s;
    second[i] = z * c - y * s;
  }
}

// The method of Golub and Reinsch. Householder reflections leave a bidiagonal matrix: w on its diagonal, e above it,
// where e[i] belongs to column i. Shifted QR sweeps then make it diagonal. a turns into u on the way.
struct GolubReinsch {
  FltMatrix& a;
  double* w;
  FltMatrix& v;
  int n;
  FltArray e;
  double bound = 0;  // of all values; what is tiny beside it counts as zero

  bool Run() {
    if (!std::ranges::all_of(a, [](double x) { return std::isfinite(x); })) return false;
    Bidiagonalise();
    if (!std::isfinite(bound)) return false;
    AccumulateRight();
    AccumulateLeft();
    return Diagonalise();
  }

  void Bidiagonalise() {
    double corner = 0;
    for (int i = 0; i < n; ++i) {
      e[i] = corner;
      w[i] = ReflectColumn(i);
      corner = ReflectRow(i);
      bound = std::max(bound, std::fabs(w[i]) + std::fabs(e[i]));
    }
  }

  // Clears column i below the diagonal; returns the new diagonal element.
  double ReflectColumn(int i) {
    const auto x = Below(i, a, i);
    double scale = 0;
    for (const double element : x) scale += std::fabs(element);
    if (scale == 0) return 0;
    for (double& element : x) element /= scale;
    const double s = Dot(x, x);
    const double g = -Sign(std::sqrt(s), x[0]);
    const double h = x[0] * g - s;
    x[0] -= g;
    for (int j = i + 1; j < n; ++j) AddScaled(Dot(x, Below(i, a, j)) / h, x, Below(i, a, j));
    for (double& element : x) element *= scale;
    return scale * g;
  }

  // Clears row i right of the superdiagonal; returns the new superdiagonal element.
  double ReflectRow(int i) {
    const int l = i + 1;
    double scale = 0;
    for (int k = l; k < n; ++k) scale += std::fabs(a(i, k));
    if (scale == 0) return 0;
    double s = 0;
    for (int k = l; k < n; ++k) {
      a(i, k) /= scale;
      s += Square(a(i, k));
    }
    const double g = -Sign(std::sqrt(s), a(i, l));
    const double h = a(i, l) * g - s;
    a(i, l) -= g;
    for (int k = l; k < n; ++k) e[k] = a(i, k) / h;
    for (int j = l; j < a.rows(); ++j) {
      double t = 0;
      for (int k = l; k < n; ++k) t += a(j, k) * a(i, k);
      for (int k = l; k < n; ++k) a(j, k) += t * e[k];
    }
    for (int k = l; k < n; ++k) a(i, k) *= scale;
    return scale * g;
  }

  void AccumulateRight() {
    for (int i = n - 1; i >= 0; --i) {
      const int l = i + 1;
      if (l < n && e[l] != 0) {
        for (int j = l; j < n; ++j) v(j, i) = a(i, j) / a(i, l) / e[l];
        for (int j = l; j < n; ++j) {
          double t = 0;
          for (int k = l; k < n; ++k) t += a(i, k) * v(k, j);
          AddScaled(t, Below(l, v, i), Below(l, v, j));
        }
      }
      for (int j = l; j < n; ++j) v(i, j) = v(j, i) = 0;
      v(i, i) = 1;
    }
  }

  void AccumulateLeft() {
    for (int i = n - 1; i >= 0; --i) {
      const int l = i + 1;
      const auto x = Below(i, a, i);
      for (int j = l; j < n; ++j) a(i, j) = 0;
      if (w[i] == 0) {
        std::ranges::fill(x, 0);
      } else {
        const double g = 1 / w[i];
        for (int j = l; j < n; ++j) AddScaled(Dot(x.subspan(1), Below(l, a, j)) / x[0] * g, x, Below(i, a, j));
        for (double& element : x) element *= g;
      }
      x[0] += 1;
    }
  }

  bool Diagonalise() {
    for (int k = n - 1; k >= 0; --k) {
      int l;
      for (int sweeps = 0; (l = Split(k)) != k; ++sweeps) {
        if (sweeps == 29) return false;
        Sweep(l, k);
      }
      if (w[k] < 0) {
        w[k] = -w[k];
        v.negatecol(k);
      }
    }
    return true;
  }

  // The limit is as low as a double allows: whatever is dropped here becomes an error in every solution, multiplied by
  // the condition number of the matrix.
  bool IsNegligible(double x) const { return std::fabs(x) <= std::numeric_limits<double>::epsilon() * bound; }

  // The first column of the unreduced block that ends at column k.
  int Split(int k) {
    for (int l = k; l > 0; --l) {
      if (IsNegligible(e[l])) return l;
      if (IsNegligible(w[l - 1])) {
        Cancel(l, k);
        return l;
      }
    }
    return 0;
  }

  // Rotates e[l] away, where w[l - 1] is zero.
  void Cancel(int l, int k) {
    double c = 0, s = 1;
    for (int i = l; i <= k; ++i) {
      const double f = s * e[i];
      e[i] *= c;
      if (IsNegligible(f)) return;
      const double g = w[i];
      w[i] = Hypot(f, g);
      c = g / w[i];
      s = -f / w[i];
      Rotate(a, l - 1, i, c, s);
    }
  }

  // The shift comes from the lower right 2 x 2 minor.
  double Shifted(int l, int k) const {
    const double x = w[l], y = w[k - 1], z = w[k], g = e[k - 1], h = e[k];
    const double f = ((y - z) * (y + z) + (g - h) * (g + h)) / (2 * h * y);
    const double root = Hypot(f, 1);
    return ((x - z) * (x + z) + h * (y / (f + (f >= 0 ? root : -root)) - h)) / x;
  }

  void Sweep(int l, int k) {
    double f = Shifted(l, k), x = w[l], c = 1, s = 1;
    for (int j = l; j < k; ++j) {
      const int i = j + 1;
      double g = c * e[i], h = s * e[i], y = w[i];
      double z = Hypot(f, h);
      e[j] = z;
      c = f / z;
      s = h / z;
      f = x * c + g * s;
      g = g * c - x * s;
      h = y * s;
      y *= c;
      Rotate(v, j, i, c, s);
      z = Hypot(f, h);
      w[j] = z;
      if (z != 0) {
        c = f / z;
        s = h / z;
      }
      f = c * g + s * y;
      x = c * y - s * g;
      Rotate(a, j, i, c, s);
    }
    e[l] = 0;
    e[k] = f;
    w[k] = x;
  }
};

}  // namespace

bool svd_decomposition(FltMatrix& a, double* w, FltMatrix& v) {
  assert(a.rows() >= a.cols() && v.rows() == a.cols() && v.cols() == a.cols());
  if (GolubReinsch{a, w, v, a.cols(), FltArray(a.cols())}.Run()) return true;
  // A caller that overlooks the failure must not take half-finished numbers for a result.
  constexpr double none = std::numeric_limits<double>::quiet_NaN();
  std::fill_n(w, a.cols(), none);
  a.fill(none);
  v.fill(none);
  return false;
}

void svd_sort(FltMatrix& u, double* w, FltMatrix& v) {
  const std::span values(w, static_cast<std::size_t>(u.cols()));
  for (int i = 0; i < u.cols(); ++i) {
    const auto rest = values.subspan(static_cast<std::size_t>(i));
    const int largest = i + static_cast<int>(elements::Best(rest, std::greater()) - rest.begin());
    std::swap(w[i], w[largest]);
    u.swapcol(i, largest);
    v.swapcol(i, largest);
  }
}

}  // namespace math
