// A hand that shows a gesture, or a light below its finger with _DISC. Always visible, even behind other objects on the
// court.
#pragma keywords _DISC
#pragma queue 3000
#pragma pass blend=alpha cull=off depthTest=off depthWrite=off
#ifdef VERTEX
uniform vec4 _Color;
out vec2 point;
out vec4 tint;
void main() {
    point = uv;
    tint = color * _Color;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform sampler2D _MainTex;
in vec2 point;
in vec4 tint;
void main() {
#ifdef _DISC
    float away = length(point * 2.0 - 1.0);
    fragment = vec4(tint.rgb, tint.a * clamp((0.95 - away) / fwidth(away) + 0.5, 0.0, 1.0));
#else
    fragment = texture(_MainTex, point) * tint;
#endif
}
#endif
