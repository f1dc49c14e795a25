// A line on the court. It's drawn slightly closer to the camera than it is, so that it doesn't disappear in the ground.
#pragma queue 2560
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
uniform vec4 _Color;
out float across;
out vec4 tint;
void main() {
    across = uv.y * 2.0 - 1.0;
    tint = color * _Color;
    gl_Position = _ViewProjection * WorldPosition();
    gl_Position.z -= 0.01 * gl_Position.w;
}
#endif
#ifdef FRAGMENT
in float across;
in vec4 tint;
void main() { fragment = vec4(tint.rgb, tint.a * (1.0 - smoothstep(0.7, 1.0, abs(across)))); }
#endif
