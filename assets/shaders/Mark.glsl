// For what is drawn within a quad: where each pixel lies, from its middle to 1 at its edges.
#ifdef VERTEX
out vec2 place;
void main() {
    place = uv * 2.0 - 1.0;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform vec4 _Color;
in vec2 place;
#endif
