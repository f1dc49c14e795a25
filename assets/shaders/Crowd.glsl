// Spectators: each sways a little in its own time, which u holds; v is the height above the seat.
#pragma include Light
#pragma pass
#ifdef VERTEX
uniform vec4 _Color;
uniform vec4 _LightmapColor;  // of the stand around them
out vec3 shade;
void main() {
    vec4 world = WorldPosition();
    float phase = uv.x * 6.2832;
    float sway = sin(_Time.y * (1.2 + uv.x) + phase) * uv.y;
    world.xyz += vec3(sway * 0.06, abs(sway) * 0.03, 0.0);
    shade = Correct(color.rgb * _Color.rgb * _LightmapColor.rgb * LightOn(WorldNormal()));
    gl_Position = _ViewProjection * world;
}
#endif
#ifdef FRAGMENT
in vec3 shade;
void main() { fragment = vec4(shade, 1.0); }
#endif
