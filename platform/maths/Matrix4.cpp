#include "platform/maths/Matrix4.h"

namespace platform {

Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
    Matrix4 m;
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row)
            m.At(row, column) = a.At(row, 0) * b.At(0, column) + a.At(row, 1) * b.At(1, column) +
                                a.At(row, 2) * b.At(2, column) + a.At(row, 3) * b.At(3, column);
    return m;
}

Vector4 operator*(const Matrix4& m, Vector4 v) {
    Vector4 result;
    for (int row = 0; row < 4; ++row)
        result[row] = m.At(row, 0) * v.x + m.At(row, 1) * v.y + m.At(row, 2) * v.z + m.At(row, 3) * v.w;
    return result;
}

Vector3 Matrix4::Projected(Vector3 v) const {
    Vector4 result = *this * Vector4(v, 1);
    return result.w == 0 ? result.XYZ() : result.XYZ() / result.w;
}

Matrix4 Matrix4::Inverse() const {
    auto at = [this](int row, int column) { return static_cast<double>(At(row, column)); };
    // Determinants of the two-by-two blocks in the upper and the lower rows.
    double s[6], c[6];
    const int pairs[6][2] = {{0, 1}, {0, 2}, {0, 3}, {1, 2}, {1, 3}, {2, 3}};
    for (int i = 0; i < 6; ++i) {
        auto [p, q] = pairs[i];
        s[i] = at(0, p) * at(1, q) - at(1, p) * at(0, q);
        c[i] = at(2, p) * at(3, q) - at(3, p) * at(2, q);
    }
    double determinant = s[0] * c[5] - s[1] * c[4] + s[2] * c[3] + s[3] * c[2] - s[4] * c[1] + s[5] * c[0];
    Matrix4 m;
    if (determinant == 0 || !std::isfinite(determinant)) {
        for (float& cell : m.Cells) cell = 0;
        return m;
    }
    auto set = [&](int row, int column, double value) { m.At(row, column) = static_cast<float>(value / determinant); };
    set(0, 0, at(1, 1) * c[5] - at(1, 2) * c[4] + at(1, 3) * c[3]);
    set(0, 1, -at(0, 1) * c[5] + at(0, 2) * c[4] - at(0, 3) * c[3]);
    set(0, 2, at(3, 1) * s[5] - at(3, 2) * s[4] + at(3, 3) * s[3]);
    set(0, 3, -at(2, 1) * s[5] + at(2, 2) * s[4] - at(2, 3) * s[3]);
    set(1, 0, -at(1, 0) * c[5] + at(1, 2) * c[2] - at(1, 3) * c[1]);
    set(1, 1, at(0, 0) * c[5] - at(0, 2) * c[2] + at(0, 3) * c[1]);
    set(1, 2, -at(3, 0) * s[5] + at(3, 2) * s[2] - at(3, 3) * s[1]);
    set(1, 3, at(2, 0) * s[5] - at(2, 2) * s[2] + at(2, 3) * s[1]);
    set(2, 0, at(1, 0) * c[4] - at(1, 1) * c[2] + at(1, 3) * c[0]);
    set(2, 1, -at(0, 0) * c[4] + at(0, 1) * c[2] - at(0, 3) * c[0]);
    set(2, 2, at(3, 0) * s[4] - at(3, 1) * s[2] + at(3, 3) * s[0]);
    set(2, 3, -at(2, 0) * s[4] + at(2, 1) * s[2] - at(2, 3) * s[0]);
    set(3, 0, -at(1, 0) * c[3] + at(1, 1) * c[1] - at(1, 2) * c[0]);
    set(3, 1, at(0, 0) * c[3] - at(0, 1) * c[1] + at(0, 2) * c[0]);
    set(3, 2, -at(3, 0) * s[3] + at(3, 1) * s[1] - at(3, 2) * s[0]);
    set(3, 3, at(2, 0) * s[3] - at(2, 1) * s[1] + at(2, 2) * s[0]);
    return m;
}

Matrix4 PoseMatrix(Vector3 position, Quaternion q, Vector3 scale) {
    float xx = q.x * q.x * 2, yy = q.y * q.y * 2, zz = q.z * q.z * 2, xy = q.x * q.y * 2, xz = q.x * q.z * 2,
          yz = q.y * q.z * 2;
    float wx = q.w * q.x * 2, wy = q.w * q.y * 2, wz = q.w * q.z * 2;
    Matrix4 m;
    m.At(0, 0) = (1 - yy - zz) * scale.x;
    m.At(1, 0) = (xy + wz) * scale.x;
    m.At(2, 0) = (xz - wy) * scale.x;
    m.At(0, 1) = (xy - wz) * scale.y;
    m.At(1, 1) = (1 - xx - zz) * scale.y;
    m.At(2, 1) = (yz + wx) * scale.y;
    m.At(0, 2) = (xz + wy) * scale.z;
    m.At(1, 2) = (yz - wx) * scale.z;
    m.At(2, 2) = (1 - xx - yy) * scale.z;
    m.At(0, 3) = position.x;
    m.At(1, 3) = position.y;
    m.At(2, 3) = position.z;
    return m;
}

Matrix4 Translation(Vector3 by) { return PoseMatrix(by, {}); }
Matrix4 Scaling(Vector3 by) { return PoseMatrix({}, {}, by); }

Matrix4 Orthographic(float left, float right, float bottom, float top, float near, float far) {
    Matrix4 m;
    m.At(0, 0) = 2 / (right - left);
    m.At(1, 1) = 2 / (top - bottom);
    m.At(2, 2) = -2 / (far - near);
    m.At(0, 3) = -(right + left) / (right - left);
    m.At(1, 3) = -(top + bottom) / (top - bottom);
    m.At(2, 3) = -(far + near) / (far - near);
    return m;
}

Matrix4 Perspective(float verticalDegrees, float aspect, float near, float far) {
    float focus = 1 / std::tan(verticalDegrees * ToRadians / 2);
    Matrix4 m;
    m.At(0, 0) = focus / aspect;
    m.At(1, 1) = focus;
    m.At(2, 2) = -(far + near) / (far - near);
    m.At(2, 3) = -2 * far * near / (far - near);
    m.At(3, 2) = -1;
    m.At(3, 3) = 0;
    return m;
}

} // namespace platform
