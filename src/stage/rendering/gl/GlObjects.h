#pragma once

#include <epoxy/gl.h>

#include <map>
#include <memory>
#include <vector>

#include "stage/rendering/GpuObject.h"
#include "stage/rendering/Mesh.h"
#include "stage/rendering/Shader.h"
#include "stage/rendering/ShaderValues.h"
#include "stage/rendering/Texture.h"

namespace Platform {

// Collects OpenGL objects whose owners, such as textures, have been destroyed. GlGraphics deletes them at the end of
// each frame, because an owner may be destroyed at any time, even after the OpenGL context.
struct GlGraveyard {
    std::vector<GLuint> textures, buffers, vertexArrays, framebuffers, renderbuffers, programs;
    void Empty();
};

class GlTexture final : public GpuObject {
public:
    GlTexture(const Texture& texture, std::shared_ptr<GlGraveyard> graveyard);
    ~GlTexture() override;

    void Update(const Texture& texture);

    GLuint name = 0;
    GLuint framebuffer = 0;  // only for render textures: the framebuffer to draw into

    // Makes a render texture readable for shaders after something was drawn into it. If the texture has several samples
    // per pixel, combines them into one. Changes which framebuffers are bound.
    void Resolve(const Texture& texture);
    bool isDrawn = false;  // whether anything was drawn since the last call of Resolve

private:
    void AttachSamples(const RenderTexture& target);

    std::shared_ptr<GlGraveyard> graveyard;
    // Only for textures with several samples per pixel: the framebuffer that gets the combined samples, and the buffer
    // that contains the samples.
    GLuint resolved = 0, sampled = 0;
    void Upload(const Texture& texture, size_t level, const Texture::Area& area);

    GLuint depthBuffer = 0;
    bool filled = false;
};

class GlMesh final : public GpuObject {
public:
    explicit GlMesh(std::shared_ptr<GlGraveyard> graveyard);
    ~GlMesh() override;

    // Binds the mesh for drawing. If the mesh has changed, copies it to the graphics card first.
    void Bind(const Mesh& mesh);

private:
    std::shared_ptr<GlGraveyard> graveyard;
    GLuint vertexArray = 0, vertices = 0, indices = 0, skin = 0;
    uint32_t version = 0;
};

// A compiled OpenGL program for one pass of a shader and one combination of keywords.
struct GlProgram {
    struct Uniform {
        ShaderProperty property;
        GLint location;
        GLenum type;
        GLint size;    // number of elements if this is an array
        int unit = 0;  // number of the texture unit if this is a texture
        ShaderValue latest{};
    };
    GLuint name = 0;
    std::vector<Uniform> uniforms;
    GLint objectToWorld = -1;
    GLint bones = -1;
};

class GlShader final : public GpuObject {
public:
    explicit GlShader(std::shared_ptr<GlGraveyard> graveyard) : graveyard(std::move(graveyard)) {}
    ~GlShader() override;

    // Returns the program for this pass and these keywords, and compiles it when it is first needed. Returns null if it
    // can't be compiled. The error is logged only once.
    GlProgram* Get(const Shader& shader, size_t pass, uint32_t keywords, bool skinned);

private:
    std::shared_ptr<GlGraveyard> graveyard;
    std::map<std::tuple<size_t, uint32_t, bool>, std::unique_ptr<GlProgram>> programs;
};

}  // namespace Platform
