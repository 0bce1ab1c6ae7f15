using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface;

/// <summary>How a picture fills its element.</summary>
public enum PictureMode { Simple, Sliced, Tiled, Filled }

/// <summary>Shows a picture, or a plain rectangle when it has none.</summary>
public class Picture : Element
{
    private static readonly Color ShadowColor = Color.Hex("#3A2A5C").WithAlpha(0.3f);

    private readonly PictureMesh _mesh = new();
    private Rect _area;
    private Sprite? _drawn;
    private Vector2 _drawnPixels, _wantedPixels;
    private bool _isBuilt;

    /// <param name="art">Such as "icons/heart".</param>
    public Picture(string? art = null, string? name = null) : base(name ?? art ?? "Picture") => Art = art;

    public Picture(Sprite sprite) : base(sprite.Name) => Sprite = sprite;

    /// <summary>Raised after the triangles were built anew.</summary>
    public event Action? Rebuilt;

    /// <summary>The name of a drawing in the art folder, rasterised at the size it is seen at.</summary>
    public string? Art
    {
        get;
        set
        {
            if (field != value)
                _drawn = null;
            Change(ref field, value);
        }
    }

    /// <summary>A ready picture; it goes before <see cref="Art"/>.</summary>
    public Sprite? Sprite { get; set => Change(ref field, value); }

    public Color Color { get; set => Change(ref field, value); } = Color.White;

    public PictureMode Mode { get; set => Change(ref field, value); }

    /// <summary>Keeps the picture's shape; what is left over goes to the sides by the pivot.</summary>
    public bool KeepShape { get; set => Change(ref field, value); }

    /// <summary>
    /// With <see cref="KeepShape"/>: leaves out the drawing's empty margin. Some drawings have one, so that they look
    /// smaller than others of their kind.
    /// </summary>
    public bool IsCropped { get; set => Change(ref field, value); }

    /// <summary>How far down the picture's solid shadow stands; 0 for none.</summary>
    public float Shadow { get; set => Change(ref field, value); }

    /// <summary>A highlight over the whole picture.</summary>
    public Gloss? Gloss { get; set; }

    /// <summary>Its "_Color" tints the picture; "_Color1" and "_Color2" recolour a grey one, for its white and its black.</summary>
    public Material? Material { get; set; }

    /// <summary>How much of a filled picture is seen, from 0 to 1.</summary>
    public float FillAmount
    {
        get;
        set => Change(ref field, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1));
    } = 1;

    public FillMethod FillMethod { get; set => Change(ref field, value); }

    /// <summary>The side or corner where the fill begins: for horizontal 0 left, 1 right; for vertical 0 bottom, 1 top;
    /// for the others see <see cref="FillArc.Of"/>.</summary>
    public int FillOrigin { get; set => Change(ref field, value); }

    public bool FillClockwise { get; set => Change(ref field, value); } = true;

    /// <summary>The sprite that is shown now.</summary>
    public Sprite? Shown => Sprite ?? _drawn;

    /// <summary>The picture's own size, with the empty edges that were cut away from it.</summary>
    public Vector2 NativeSize => Sprite != null
        ? Sprite.Size + new Vector2(Sprite.Padding.X + Sprite.Padding.Z, Sprite.Padding.Y + Sprite.Padding.W) / Sprite.PixelsPerUnit
        : Art == null ? Vector2.Zero : Pictures.FrameOf(Art).Size;

    /// <summary>The part of the element that the picture covers.</summary>
    public virtual Rect PictureArea
    {
        get
        {
            var area = Rect;
            var native = NativeSize;
            if (native.X <= 0 || native.Y <= 0)
                return area;
            if (KeepShape)
            {
                var seen = IsCropped && Sprite == null && Art != null ? Pictures.SeenPartOf(Art) : new(0, 0, 1, 1);
                var size = native * MathF.Min(area.Width / (native.X * seen.Width), area.Height / (native.Y * seen.Height));
                area = new(
                    area.X + (area.Width - size.X * seen.Width) * Pivot.X - size.X * seen.X, area.Y + (area.Height - size.Y * seen.Height) * Pivot.Y - size.Y * seen.Y, size.X, size.Y);
            }

            if (Sprite == null || Sprite.Padding == Vector4.Zero || Mode is PictureMode.Sliced or PictureMode.Tiled)
                return area;
            var cut = Sprite.Padding / Sprite.PixelsPerUnit * new Vector4(area.Size / native, area.Width / native.X, area.Height / native.Y);
            return Rect.Between(area.Left + cut.X, area.Bottom + cut.Y, area.Right - cut.Z, area.Top - cut.W);
        }
    }

    /// <summary>Shows a loaded picture, or none. The game's own drawings are drawn anew, sharp at any size.</summary>
    public void Show(Sprite? sprite) => (Art, Sprite) = (sprite?.Art, sprite?.Art == null ? sprite : null);

    /// <summary>Has the triangles built anew, for a modifier that changed.</summary>
    public void Rebuild() => _isBuilt = false;

    protected internal override void Draw(Painter painter)
    {
        var area = PictureArea;
        if (Sprite == null && Art != null)
            Rasterise(area.Size * Display.Scale);
        if (!_isBuilt || area != _area)
        {
            (_area, _isBuilt) = (area, true);
            _mesh.Clear();
            Build(_mesh, area);
            foreach (var modifier in GetAll<IPictureModifier>())
                modifier.Modify(_mesh);
            if (Shadow > 0)
                _mesh.AddShadow(new(0, -Shadow), ShadowColor);
            Rebuilt?.Invoke();
        }

        if (_mesh.ShadowIndices > 0)
        {
            var (tone, tones) = (_mesh.ShadowColor.WithAlpha(1), painter.Tones);
            painter.Tones = (tone, tone);
            painter.Triangles(Shown?.Texture, _mesh.Vertices, _mesh.Indices[.._mesh.ShadowIndices]);
            painter.Tones = tones;
        }

        if (_mesh.Indices.Length > _mesh.ShadowIndices)
        {
            var (tint, tones) = (painter.Tint, painter.Tones);
            if (Material?.Properties is { } look)
            {
                painter.Tint *= look.Color("_Color") ?? Color.White;
                if (look.Color("_Color1") is { } light)
                    painter.Tones = (look.Color("_Color2") ?? light, light);
            }

            painter.Triangles(Shown?.Texture, _mesh.Vertices, _mesh.Indices[_mesh.ShadowIndices..]);
            (painter.Tint, painter.Tones) = (tint, tones);
        }

        if (Gloss is { } gloss && Shown is { } sprite)
            gloss.Draw(painter, sprite, area);
    }

    /// <summary>Adds the picture's triangles to an empty mesh.</summary>
    protected virtual void Build(PictureMesh mesh, Rect area)
    {
        if (Mode == PictureMode.Filled)
            PictureFill.Build(mesh, Shown, area, Color, FillMethod, FillOrigin, FillClockwise, FillAmount);
        else if (Shown is { } sprite)
            mesh.Sprite(sprite, area, Color, (SpriteFit)Mode);
        else
            mesh.Quad(null, area, Vector2.Zero, Vector2.One, Color);
    }

    protected override Extent MeasureContent(Axis axis) => new(0, NativeSize[(int)axis]);

    /// <summary>
    /// Draws the art anew for another size. While that changes from frame to frame the last drawing is stretched, and
    /// only replaced when it would look coarse.
    /// </summary>
    private void Rasterise(Vector2 pixels)
    {
        var rests = pixels == _wantedPixels;
        _wantedPixels = pixels;
        if (_drawn != null && (pixels == _drawnPixels || !rests && pixels.Y < _drawnPixels.Y * 1.5f && pixels.Y > _drawnPixels.Y / 3))
            return;
        (_drawn, _drawnPixels, _isBuilt) = (Pictures.Get(Art!, pixels), pixels, false);
    }

    protected void Change<T>(ref T place, T value)
    {
        if (EqualityComparer<T>.Default.Equals(place, value))
            return;
        place = value;
        _isBuilt = false;
    }
}
