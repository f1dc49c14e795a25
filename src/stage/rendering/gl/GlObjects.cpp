#include "stage/rendering/gl/GlObjects.h"

#include <algorithm>
#include <cstddef>

#include "core/logging/Logger.h"
#include "stage/rendering/gl/ShaderPrelude.h"

namespace Platform {

namespace {

template <class Delete>
void EmptyList(std::vector<GLuint>& names, Delete deleteNames) {
    if (!names.empty()) deleteNames(static_cast<GLsizei>(names.size()), names.data());
    names.clear();
}

const void* Offset(size_t offset) { return reinterpret_cast<const void*>(offset); }

}  // namespace

void GlGraveyard::Empty() {
    EmptyList(framebuffers, [](GLsizei n, const GLuint* names) { glDeleteFramebuffers(n, names); });
    EmptyList(renderbuffers, [](GLsizei n, const GLuint* names) { glDeleteRenderbuffers(n, names); });
    EmptyList(textures, [](GLsizei n, const GLuint* names) { glDeleteTextures(n, names); });
    EmptyList(vertexArrays, [](GLsizei n, const GLuint* names) { glDeleteVertexArrays(n, names); });
    EmptyList(buffers, [](GLsizei n, const GLuint* names) { glDeleteBuffers(n, names); });
    for (const GLuint program : programs) glDeleteProgram(program);
    programs.clear();
}

GlTexture::GlTexture(const Texture& texture, std::shared_ptr<GlGraveyard> usedGraveyard)
    : graveyard(std::move(usedGraveyard)) {
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    const bool smooth = texture.GetFilter() != Texture::Filter::Point;
    const bool mipmaps = texture.GetFilter() == Texture::Filter::Trilinear;
    const GLint wrap = texture.GetWrap() == Texture::Wrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, smooth ? GL_LINEAR : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    mipmaps  ? GL_LINEAR_MIPMAP_LINEAR
                    : smooth ? GL_LINEAR
                             : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);

    const auto* target = dynamic_cast<const RenderTexture*>(&texture);
    if (!target) return;
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, texture.Width(), texture.Height(), 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    filled = true;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
    if (target->samples > 1) AttachSamples(*target);
    if (target->depth == RenderTexture::Depth::Buffer) {
        glGenRenderbuffers(1, &depthBuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, depthBuffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, target->samples > 1 ? target->samples : 0,
                                         GL_DEPTH24_STENCIL8, texture.Width(), texture.Height());
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depthBuffer);
    }
}

void GlTexture::AttachSamples(const RenderTexture& target) {
    resolved = framebuffer;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glGenRenderbuffers(1, &sampled);
    glBindRenderbuffer(GL_RENDERBUFFER, sampled);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, target.samples, GL_RGBA8, target.Width(), target.Height());
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, sampled);
}

void GlTexture::Resolve(const Texture& texture) {
    isDrawn = false;
    if (!resolved) return;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
    // Tell the driver that the depth buffer isn't needed any more, so that the GPUs of phones needn't write it to
    // memory.
    constexpr GLenum Depth = GL_DEPTH_STENCIL_ATTACHMENT;
    glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 1, &Depth);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, resolved);
    glBlitFramebuffer(0, 0, texture.Width(), texture.Height(), 0, 0, texture.Width(), texture.Height(),
                      GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, resolved);
}

GlTexture::~GlTexture() {
    graveyard->textures.push_back(name);
    for (const GLuint buffer : {framebuffer, resolved}) {
        if (buffer) graveyard->framebuffers.push_back(buffer);
    }
    for (const GLuint buffer : {depthBuffer, sampled}) {
        if (buffer) graveyard->renderbuffers.push_back(buffer);
    }
}

// Copies the texture to the graphics card. If it is already there, copies only the areas that have changed. The texture
// must be bound.
void GlTexture::Update(const Texture& texture) {
    if (filled && texture.Changes().empty()) return;
    const bool alpha = texture.GetFormat() == Texture::Format::Alpha;
    const auto& levels = texture.Levels();
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    if (filled) {
        for (const Texture::Area& area : texture.Changes()) {
            for (size_t i = 0; i < levels.size(); ++i) Upload(texture, i, area);
        }
        glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    } else {
        for (size_t i = 0; i < levels.size(); ++i) {
            glTexImage2D(GL_TEXTURE_2D, static_cast<GLint>(i), alpha ? GL_R8 : GL_RGBA8,
                         std::max(texture.Width() >> i, 1), std::max(texture.Height() >> i, 1), 0,
                         alpha ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE, levels[i].data());
        }
        if (levels.size() > 1) {
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, static_cast<GLint>(levels.size() - 1));
        }
        if (alpha) {
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_ONE);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_G, GL_ONE);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_ONE);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
        }
    }
    if (texture.GetFilter() == Texture::Filter::Trilinear && levels.size() == 1) glGenerateMipmap(GL_TEXTURE_2D);
    texture.MarkUploaded();
    filled = true;
}

void GlTexture::Upload(const Texture& texture, size_t level, const Texture::Area& area) {
    const bool alpha = texture.GetFormat() == Texture::Format::Alpha;
    const int x = area.x >> level, y = area.y >> level, width = texture.Width() >> level;
    const size_t first = static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, width);
    glTexSubImage2D(GL_TEXTURE_2D, static_cast<GLint>(level), x, y, area.width >> level, area.height >> level,
                    alpha ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE,
                    texture.Levels()[level].data() + first * (alpha ? 1 : 4));
}

GlMesh::GlMesh(std::shared_ptr<GlGraveyard> usedGraveyard) : graveyard(std::move(usedGraveyard)) {
    glGenVertexArrays(1, &vertexArray);
    glGenBuffers(1, &vertices);
    glGenBuffers(1, &indices);
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    const GLsizei size = sizeof(Vertex);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, size, Offset(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 3, GL_FLOAT, GL_FALSE, size, Offset(offsetof(Vertex, normal)));
    glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, size, Offset(offsetof(Vertex, uv)));
    glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, size, Offset(offsetof(Vertex, color)));
    for (GLuint attribute = 0; attribute < 4; ++attribute) glEnableVertexAttribArray(attribute);
}

GlMesh::~GlMesh() {
    graveyard->vertexArrays.push_back(vertexArray);
    for (const GLuint buffer : {vertices, indices, skin}) {
        if (buffer) graveyard->buffers.push_back(buffer);
    }
}

void GlMesh::Bind(const Mesh& mesh) {
    glBindVertexArray(vertexArray);
    if (version == mesh.Version()) return;
    // A mesh that has changed once will probably change in every frame. Tell the driver, so that it can optimise for
    // this.
    const GLenum usage = version == 0 ? GL_STATIC_DRAW : GL_STREAM_DRAW;
    const auto bytes = [](const auto& list) { return static_cast<GLsizeiptr>(list.size() * sizeof(list[0])); };
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    glBufferData(GL_ARRAY_BUFFER, bytes(mesh.vertices), mesh.vertices.data(), usage);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, bytes(mesh.indices), mesh.indices.data(), usage);
    if (!mesh.skin.empty()) {
        if (!skin) glGenBuffers(1, &skin);
        glBindBuffer(GL_ARRAY_BUFFER, skin);
        glBufferData(GL_ARRAY_BUFFER, bytes(mesh.skin), mesh.skin.data(), usage);
        glVertexAttribIPointer(4, 4, GL_UNSIGNED_BYTE, sizeof(BoneWeights), Offset(offsetof(BoneWeights, bones)));
        glVertexAttribPointer(5, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(BoneWeights),
                              Offset(offsetof(BoneWeights, weights)));
        glEnableVertexAttribArray(4);
        glEnableVertexAttribArray(5);
    }
    version = mesh.Version();
}

namespace {

GLuint Compile(GLenum kind, const std::string& source, const std::string& name) {
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        char reason[2000] = "";
        glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
        Logger::LogError("Shader {Name} does not compile: {Reason}", name, reason);
    }
    return shader;
}

bool IsTexture(GLenum type) { return type == GL_SAMPLER_2D; }

void FindUniforms(GlProgram& program) {
    GLint count = 0;
    glGetProgramiv(program.name, GL_ACTIVE_UNIFORMS, &count);
    int units = 0;
    for (GLint i = 0; i < count; ++i) {
        char name[100] = "";
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(program.name, static_cast<GLuint>(i), sizeof name, nullptr, &size, &type, name);
        const GLint location = glGetUniformLocation(program.name, name);
        const std::string_view uniform = name;
        if (uniform == "_ObjectToWorld") {
            program.objectToWorld = location;
        } else if (uniform == "_Bones[0]") {
            program.bones = location;
        } else {
            // For an array, OpenGL returns the name of the first element, such as "_Values[0]". Remove the index.
            const ShaderProperty property(uniform.substr(0, uniform.find('[')));
            program.uniforms.push_back({property, location, type, size});
            if (IsTexture(type)) glUniform1i(location, program.uniforms.back().unit = units++);
        }
    }
}

}  // namespace

GlShader::~GlShader() {
    for (const auto& [key, program] : programs) {
        if (program) graveyard->programs.push_back(program->name);
    }
}

GlProgram* GlShader::Get(const Shader& shader, size_t pass, uint32_t keywords, bool skinned) {
    const auto [entry, added] = programs.try_emplace({pass, keywords, skinned});
    if (!added) return entry->second.get();

    std::string defines = "#define MAX_BONES " + std::to_string(MaxBones) + "\n";
    for (size_t i = 0; i < shader.keywords.size(); ++i) {
        if (keywords & (1u << i)) defines += "#define " + shader.keywords[i] + "\n";
    }
    if (skinned) defines += "#define SKINNED\n";
    const auto source = [&](const char* stage) {
        return "#version 300 es\n#define " + std::string(stage) + "\n" + defines + ShaderPrelude +
               shader.passes[pass].source;
    };
    const GLuint vertex = Compile(GL_VERTEX_SHADER, source("VERTEX"), shader.name);
    const GLuint fragment = Compile(GL_FRAGMENT_SHADER, source("FRAGMENT"), shader.name);
    auto program = std::make_unique<GlProgram>();
    program->name = glCreateProgram();
    glAttachShader(program->name, vertex);
    glAttachShader(program->name, fragment);
    glLinkProgram(program->name);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint linked = 0;
    glGetProgramiv(program->name, GL_LINK_STATUS, &linked);
    if (!linked) {
        char reason[2000] = "";
        glGetProgramInfoLog(program->name, sizeof reason, nullptr, reason);
        Logger::LogError("Shader {Name} cannot be used: {Reason}", shader.name, reason);
        glDeleteProgram(program->name);
        return nullptr;
    }
    glUseProgram(program->name);
    FindUniforms(*program);
    entry->second = std::move(program);
    return entry->second.get();
}

}  // namespace Platform
