using System.Diagnostics.CodeAnalysis;
using Microsoft.Xna.Framework.Graphics;

namespace Varnholt.Desktop;

/// <summary>
/// Sends the quads to the graphics card. The ground is kept as one picture as long as it and the camera rest; while
/// they move it is drawn like all else, since a picture that is used once costs more than it saves. Over it lie the
/// shadows, as one picture too, so that two in one place are no darker than one.
/// </summary>
sealed class Renderer : IDisposable
{
    /// <summary>Quads in one draw at most.</summary>
    const int Batch = 4096;

    /// <summary>Of the shadows' picture, as a part of the window's. Stretched over it, they get soft edges.</summary>
    const int ShadowPart = 4;

    static readonly VertexDeclaration vertex = new(
        new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new VertexElement(8, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(12, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    /// <summary>Mip maps a little sharper than by the book: sprites are mostly seen at half to full size.</summary>
    static readonly SamplerState smooth = new() { Filter = TextureFilter.Linear, AddressU = TextureAddressMode.Clamp, AddressV = TextureAddressMode.Clamp, MipMapLevelOfDetailBias = -.6f };
    static readonly RasterizerState clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    static readonly Color meadow = new(0x5B, 0xA2, 0x39), shade = new(0x1F, 0x4A, 0x2C, 0x57);

    /// <summary>Of what casts a shadow only the shape counts, not the colours.</summary>
    static readonly BlendState shape = new()
    {
        ColorWriteChannels = ColorWriteChannels.Alpha,
        ColorSourceBlend = Blend.One, ColorDestinationBlend = Blend.InverseSourceAlpha,
        AlphaSourceBlend = Blend.One, AlphaDestinationBlend = Blend.InverseSourceAlpha,
    };

    readonly GraphicsDevice device;
    readonly SpriteEffect effect;
    readonly IndexBuffer indices;
    readonly Pages pages;
    readonly DrawList one = new();
    DynamicVertexBuffer? vertices;
    RenderTarget2D? ground, shadows;
    int keptVersion, seenVersion, keptPages;

    public Renderer(GraphicsDevice device, Pages pages)
    {
        (this.device, this.pages) = (device, pages);
        effect = new SpriteEffect(device);
        var numbers = Corners();
        indices = new IndexBuffer(device, IndexElementSize.SixteenBits, numbers.Length, BufferUsage.WriteOnly);
        indices.SetData(numbers);
    }

    /// <summary>Two triangles for each quad.</summary>
    static ushort[] Corners()
    {
        var numbers = new ushort[Batch * 6];
        for (int at = 0, quad = 0; at < numbers.Length; at += 6, quad += 4)
        {
            numbers[at] = (ushort)quad;
            numbers[at + 1] = numbers[at + 3] = (ushort)(quad + 1);
            numbers[at + 2] = numbers[at + 5] = (ushort)(quad + 2);
            numbers[at + 4] = (ushort)(quad + 3);
        }
        return numbers;
    }

    public void Draw(Painter painter, Point window, RenderTarget2D? target = null)
    {
        pages.Copy(painter.Glyphs);
        bool rests = painter.GroundVersion == seenVersion && painter.Ground.Quads > 0;
        seenVersion = painter.GroundVersion;
        if (rests) KeepGround(painter, window);
        bool sunny = painter.Shadows.Quads > 0;
        if (sunny) CastShadows(painter.Shadows, window);
        device.SetRenderTarget(target);
        if (rests) DrawOver(window, ground!, BlendState.Opaque, Color.White);      // covers everything
        else
        {
            device.Clear(meadow);
            Draw(painter.Ground, BlendState.AlphaBlend);
        }
        if (sunny)
        {
            one.Begin(window);
            one.AddWhere(painter.Shadows, 0, shade);
            one.End();
            Draw(one, BlendState.NonPremultiplied, shadows);
        }
        Draw(painter.Front, BlendState.AlphaBlend);
    }

    void KeepGround(Painter painter, Point window)
    {
        foreach (var run in painter.Ground.Runs) _ = pages[run.Page];      // they are still seen, and needed as soon as the camera moves
        if (keptVersion == painter.GroundVersion && keptPages == pages.Version) return;
        Fit(ref ground, window);
        device.SetRenderTarget(ground);
        device.Clear(meadow);
        Draw(painter.Ground, BlendState.AlphaBlend);
        (keptVersion, keptPages) = (painter.GroundVersion, pages.Version);
    }

    void CastShadows(DrawList shapes, Point window)
    {
        Fit(ref shadows, new(Math.Max(1, window.X / ShadowPart), Math.Max(1, window.Y / ShadowPart)));
        device.SetRenderTarget(shadows);
        device.Clear(new Color(255, 255, 255, 0));
        effect.TransformMatrix = Matrix.CreateScale((float)shadows.Width / window.X, (float)shadows.Height / window.Y, 1);
        Draw(shapes, shape);
        effect.TransformMatrix = null;
    }

    void Fit([NotNull] ref RenderTarget2D? picture, Point size)
    {
        if (picture != null && picture.Width == size.X && picture.Height == size.Y) return;
        picture?.Dispose();
        picture = new RenderTarget2D(device, size.X, size.Y, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
    }

    void DrawOver(Point window, Texture2D picture, BlendState blend, Color color)
    {
        one.Begin(window);
        one.Add(0, Affine.Identity, new(0, window.Y, window.X, 0), new(0, 1, 1, 0), color);
        one.End();
        Draw(one, blend, picture);
    }

    void Draw(DrawList list, BlendState blend, Texture2D? picture = null)
    {
        if (list.Quads == 0) return;
        if (vertices == null || vertices.VertexCount < list.Quads * 4)
        {
            vertices?.Dispose();
            vertices = new DynamicVertexBuffer(device, vertex, list.Vertices.Length, BufferUsage.WriteOnly);
        }
        vertices.SetData(list.Vertices, 0, list.Quads * 4, SetDataOptions.Discard);
        device.SetVertexBuffer(vertices);
        device.Indices = indices;
        device.BlendState = blend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = clipped;
        effect.CurrentTechnique.Passes[0].Apply();
        foreach (var run in list.Runs)
        {
            device.Textures[0] = picture ?? pages[run.Page];
            // Large areas: where there is nothing to smooth, a computer that draws without a graphics card saves half the work.
            device.SamplerStates[0] = blend == BlendState.Opaque || run.Page == DrawList.Plain ? SamplerState.PointClamp : smooth;
            device.ScissorRectangle = run.Clip;
            for (int done = 0; done < run.Quads; done += Batch)
                device.DrawIndexedPrimitives(PrimitiveType.TriangleList, (run.FirstQuad + done) * 4, 0, Math.Min(Batch, run.Quads - done) * 2);
        }
    }

    public void Dispose()
    {
        effect.Dispose();
        indices.Dispose();
        vertices?.Dispose();
        ground?.Dispose();
        shadows?.Dispose();
    }
}
