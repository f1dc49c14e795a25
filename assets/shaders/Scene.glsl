// Solid, lit objects with a colour in each vertex.
#pragma include Light
#pragma pass
#ifdef VERTEX
uniform vec4 _Color;
out vec3 shade;
void main() {
    shade = Correct(color.rgb * _Color.rgb * LightOn(WorldNormal()));
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
in vec3 shade;
void main() { fragment = vec4(shade, 1.0); }
#endif
