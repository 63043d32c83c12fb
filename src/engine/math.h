// Vectors, rotations and colours. Angles are in degrees; y points upwards.
#pragma once

#include <cmath>
#include <numbers>

struct Vector2 {
  float x = 0, y = 0;
  bool operator==(const Vector2&) const = default;
};

struct Vector3 {
  float x = 0, y = 0, z = 0;
  Vector3() = default;
  Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  Vector3(Vector2 plane, float z = 0) : x(plane.x), y(plane.y), z(z) {}
  Vector2 xy() const { return {x, y}; }
  bool operator==(const Vector3&) const = default;
};

inline Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
inline Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
inline Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
inline Vector2 operator*(Vector2 a, float b) { return {a.x * b, a.y * b}; }
inline Vector2 operator/(Vector2 a, float b) { return {a.x / b, a.y / b}; }
inline Vector2& operator+=(Vector2& a, Vector2 b) { return a = a + b; }
inline Vector2& operator-=(Vector2& a, Vector2 b) { return a = a - b; }
inline float Length(Vector2 a) { return std::sqrt(a.x * a.x + a.y * a.y); }

inline Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
inline Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
inline Vector3 operator-(Vector3 a) { return {-a.x, -a.y, -a.z}; }
inline Vector3 operator*(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
inline Vector3 operator*(Vector3 a, float b) { return {a.x * b, a.y * b, a.z * b}; }
inline Vector3 operator/(Vector3 a, float b) { return {a.x / b, a.y / b, a.z / b}; }
inline Vector3& operator+=(Vector3& a, Vector3 b) { return a = a + b; }
inline Vector3& operator-=(Vector3& a, Vector3 b) { return a = a - b; }
inline float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vector3 Cross(Vector3 a, Vector3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Length(Vector3 a) { return std::sqrt(Dot(a, a)); }
inline Vector3 Normalized(Vector3 a) { return Length(a) > 1e-6f ? a / Length(a) : Vector3(); }

inline float Lerp(float a, float b, float t) { return a + (b - a) * t; }
inline Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * t; }
inline Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }

// One step of a critically damped spring: moves towards the target, reaches it in about `smooth_time` seconds and never
// overshoots. The caller keeps `velocity` from step to step; it starts at zero.
Vector3 SmoothDamp(Vector3 current, Vector3 target, Vector3& velocity, float smooth_time, float delta_time);

// A rotation in space.
struct Quaternion {
  float x = 0, y = 0, z = 0, w = 1;

  static Quaternion FromAngles(Vector3 degrees);  // about z, then x, then y
  static Quaternion Towards(Vector3 way);         // points the z axis that way and stays upright
  Vector3 Angles() const;                         // each in [0, 360)
  Quaternion Inverse() const { return {-x, -y, -z, w}; }
  bool operator==(const Quaternion&) const = default;
};

inline Quaternion operator*(Quaternion a, Quaternion b) {
  return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x,
          a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}
inline Vector3 operator*(Quaternion turn, Vector3 point) {
  Vector3 axis(turn.x, turn.y, turn.z);
  Vector3 twice = Cross(axis, point) * 2;
  return point + twice * turn.w + Cross(axis, twice);
}
// Interpolates along the shorter arc.
Quaternion Lerp(Quaternion a, Quaternion b, float t);

// Each channel from 0 to 1.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Color&) const = default;
};

inline Color Lerp(Color a, Color b, float t) {
  return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

// A placement, a view or a projection: rows times column vectors, as shaders get it.
struct Matrix {
  float rows[4][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};
  bool operator==(const Matrix&) const = default;
};
Matrix operator*(const Matrix& a, const Matrix& b);
