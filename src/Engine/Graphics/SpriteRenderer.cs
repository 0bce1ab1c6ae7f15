namespace Oravine.Engine.Graphics;

/// <summary>Draws a sprite around its object, in the object's x-y plane.</summary>
public sealed class SpriteRenderer : Renderer
{
    private PropertyBlock? _properties;
    private Vector2? _size;

    public SpriteRenderer() { }

    public SpriteRenderer(Sprite sprite) => Sprite = sprite;

    public Sprite? Sprite { get; set; }

    public Color Color { get; set; } = Color.White;

    public SpriteFit Fit { get; set; }

    /// <summary>The drawn size in local units; the sprite's own until it is set.</summary>
    public Vector2 Size { get => _size ?? Sprite?.Size ?? Vector2.One; set => _size = value; }

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    /// <summary>A highlight over the sprite.</summary>
    public Gloss? Gloss { get; set; }

    /// <summary>
    /// "_Color1" and "_Color2" recolour a grey sprite: its white becomes the first, its black the second. "_MainTex_ST"
    /// says how often the whole texture, which must repeat, lies in the sprite each way, and how far it is shifted.
    /// </summary>
    public PropertyBlock Properties => _properties ??= new();

    /// <summary>Settings that lie under those of <see cref="Properties"/>; its "_Color" tints the sprite.</summary>
    public Material? Material { get; set; }

    public override void Draw(Painter painter)
    {
        if (Sprite == null || Color.A <= 0)
            return;
        var mirror = Matrix4x4.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1, 1);
        painter.Transform = FlipX || FlipY ? mirror * Owner.LocalToWorld : Owner.LocalToWorld;
        var look = Material?.Properties;
        var color = Color * (look?.Color("_Color") ?? Color.White);
        if ((_properties?.Color("_Color1") ?? look?.Color("_Color1")) is { } light)
            painter.Tones = (_properties?.Color("_Color2") ?? look?.Color("_Color2") ?? light, light);
        var area = Rect.Around((new Vector2(0.5f) - Sprite.Pivot) * Size, Size);
        if (_properties?.Value("_MainTex_ST") is { } tiling)
            painter.Quad(Sprite.Texture, area, new(tiling.Z, 1 - tiling.W - tiling.Y), new(tiling.Z + tiling.X, 1 - tiling.W), color);
        else
            painter.Sprite(Sprite, area, color, Fit);
        painter.Tones = null;
        Gloss?.Draw(painter, Sprite, area);
        painter.Transform = Matrix4x4.Identity;
    }
}
