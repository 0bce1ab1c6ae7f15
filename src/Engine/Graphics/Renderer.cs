using Oravine.Engine.Scenes;

namespace Oravine.Engine.Graphics;

/// <summary>
/// Something that is drawn: sprites, bodies, texts, particles, whole canvases. All of them stand in one order: by
/// layer, by order inside the layer, then by depth or by their place in the hierarchy.
/// </summary>
public abstract class Renderer : Component
{
    private string _layer = SortingLayers.Default;

    /// <summary>One of <see cref="SortingLayers"/>.</summary>
    public string Layer
    {
        get => _layer;
        set
        {
            if (_layer == value)
                return;
            _layer = value;
            LayerIndex = SortingLayers.IndexOf(value);
        }
    }

    /// <summary>The place inside the layer, from -32768 to 32767; higher ones cover lower ones.</summary>
    public int Order { get; set => field = Math.Clamp(value, short.MinValue, short.MaxValue); }

    internal int LayerIndex { get; private set; }

    /// <summary>Layer and order at which it is really drawn.</summary>
    internal virtual (int Layer, int Order) Rank => (LayerIndex, Order);

    /// <summary>The renderer's place in the hierarchy, counted from the first scene's root.</summary>
    internal int Place { get; set; }

    /// <summary>The renderer's place among all that are shown, or -1.</summary>
    internal int ListIndex { get; set; } = -1;

    /// <summary>Where there is depth, solid bodies are sorted by it, so they are drawn before the flat things of their order.</summary>
    protected internal virtual bool IsSolid => false;

    public abstract void Draw(Painter painter);

    protected virtual void OnShown() { }

    protected virtual void OnHidden() { }

    protected sealed override void OnEnable()
    {
        Drawing.Add(this);
        OnShown();
    }

    protected sealed override void OnDisable()
    {
        Drawing.Remove(this);
        OnHidden();
    }
}
