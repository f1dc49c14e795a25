// A digit on a scoreboard, made of seven bars that light up. Any number except 0 to 9 stays dark.
#pragma queue 3000
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
uniform vec4 _Color;
out vec2 point;
out vec4 tint;
void main() {
    point = (uv * 2.0 - 1.0) * vec2(0.62, 1.05);
    tint = color * _Color;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform float _DisplayNumber;
in vec2 point;
in vec4 tint;

// Returns the distance from a point to a bar with round ends.
float Bar(vec2 from, vec2 to) {
    vec2 way = to - from, at = point - from;
    return length(at - way * clamp(dot(at, way) / dot(way, way), 0.0, 1.0));
}

void main() {
    // The bars that are lit for each digit, as bits: clockwise from the top, then the middle one.
    const int Lit[10] = int[10](63, 6, 91, 79, 102, 109, 125, 7, 127, 111);
    int number = int(_DisplayNumber + 0.5);
    if (number < 0 || number > 9) discard;
    const float X = 0.40, Y = 0.80, Gap = 0.10;
    float near = 9.0;
    int bars = Lit[number];
    if ((bars & 1) != 0) near = min(near, Bar(vec2(Gap - X, Y), vec2(X - Gap, Y)));
    if ((bars & 2) != 0) near = min(near, Bar(vec2(X, Y - Gap), vec2(X, Gap)));
    if ((bars & 4) != 0) near = min(near, Bar(vec2(X, -Gap), vec2(X, Gap - Y)));
    if ((bars & 8) != 0) near = min(near, Bar(vec2(X - Gap, -Y), vec2(Gap - X, -Y)));
    if ((bars & 16) != 0) near = min(near, Bar(vec2(-X, Gap - Y), vec2(-X, -Gap)));
    if ((bars & 32) != 0) near = min(near, Bar(vec2(-X, Gap), vec2(-X, Y - Gap)));
    if ((bars & 64) != 0) near = min(near, Bar(vec2(Gap - X, 0.0), vec2(X - Gap, 0.0)));
    float edge = fwidth(near) + 1e-4;
    fragment = vec4(tint.rgb, tint.a * clamp((0.115 - near) / edge + 0.5, 0.0, 1.0));
}
#endif
