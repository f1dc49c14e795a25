// Included by shaders that draw a shape on a quad. Provides the position of each pixel, from 0 in the middle to ±1 at
// the edges.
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
