#include "engine/math.h"

namespace {

constexpr float kDegree = std::numbers::pi_v<float> / 180;

Quaternion About(Vector3 axis, float degrees) {
  float half = degrees * kDegree / 2;
  return {axis.x * std::sin(half), axis.y * std::sin(half), axis.z * std::sin(half), std::cos(half)};
}

float Positive(float radians) {
  float degrees = std::fmod(radians / kDegree, 360.0f);
  if (std::abs(degrees) < 1e-4f || std::abs(std::abs(degrees) - 360) < 1e-4f) return 0;
  return degrees < 0 ? degrees + 360 : degrees;
}

}  // namespace

Quaternion Quaternion::FromAngles(Vector3 degrees) {
  return About({0, 1, 0}, degrees.y) * About({1, 0, 0}, degrees.x) * About({0, 0, 1}, degrees.z);
}

Quaternion Quaternion::Towards(Vector3 way) {
  if (Length(way) < 1e-6f) return {};
  return FromAngles({-std::atan2(way.y, std::hypot(way.x, way.z)) / kDegree, std::atan2(way.x, way.z) / kDegree, 0});
}

Quaternion Lerp(Quaternion a, Quaternion b, float t) {
  float side = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w < 0 ? -1.0f : 1.0f;
  Quaternion mixed = {Lerp(a.x, b.x * side, t), Lerp(a.y, b.y * side, t), Lerp(a.z, b.z * side, t),
                      Lerp(a.w, b.w * side, t)};
  float length = std::sqrt(mixed.x * mixed.x + mixed.y * mixed.y + mixed.z * mixed.z + mixed.w * mixed.w);
  return length > 0 ? Quaternion{mixed.x / length, mixed.y / length, mixed.z / length, mixed.w / length} : b;
}

Vector3 Quaternion::Angles() const {
  float sine = 2 * (w * x - y * z);
  if (std::abs(sine) > 0.99999f)  // gimbal lock: the rotation about y takes the whole remaining angle
    return {Positive(std::copysign(90 * kDegree, sine)), Positive(2 * std::atan2(y, w)), 0};
  return {Positive(std::asin(sine)), Positive(std::atan2(2 * (x * z + w * y), 1 - 2 * (x * x + y * y))),
          Positive(std::atan2(2 * (x * y + w * z), 1 - 2 * (x * x + z * z)))};
}

Matrix operator*(const Matrix& a, const Matrix& b) {
  Matrix product;
  for (int row = 0; row < 4; ++row)
    for (int column = 0; column < 4; ++column) {
      float sum = 0;
      for (int i = 0; i < 4; ++i) sum += a.rows[row][i] * b.rows[i][column];
      product.rows[row][column] = sum;
    }
  return product;
}

Vector3 SmoothDamp(Vector3 current, Vector3 target, Vector3& velocity, float smooth_time, float delta_time) {
  float omega = 2 / std::max(smooth_time, 1e-4f), decay = std::exp(-omega * delta_time);
  Vector3 offset = current - target, push = (velocity + offset * omega) * delta_time;
  Vector3 next_offset = (offset + push) * decay;
  velocity = (velocity - push * omega) * decay;
  if (Dot(offset, next_offset) >= 0) return target + next_offset;
  velocity = {};
  return target;
}
