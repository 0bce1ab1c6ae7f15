namespace Oravine.Game.Home.Banners.Views;

/// <summary>Stands in a banner, whose buttons tell it of their presses.</summary>
public sealed class BannerClickTrigger : Component
{
    private Action? _onClicked;

    public void SetCallback(Action? onClicked) => _onClicked = onClicked;

    public void Click() => _onClicked?.Invoke();
}

/// <summary>A cell of the carousel. A banner is built once, and moves into whichever cell shows its place.</summary>
public sealed class BannerItemView : Element
{
    private readonly Slot _visualContainer = new("Visual") { Inset = default };
    private SceneObject? _visual;
    private BannerClickTrigger? _clickTrigger;

    public BannerItemView(Vector2 size) : base("Cell")
    {
        Size = size;
        Add(_visualContainer);
    }

    public void Initialize(SceneObject visual, Action onClicked)
    {
        Deinitialize();
        if (!visual.Exists())
            return;
        _visual = visual;
        _visualContainer.Add(visual);
        (visual.Active, visual.Position, visual.Rotation, visual.Scale) = (true, Vector3.Zero, Quaternion.Identity, Vector3.One);
        _clickTrigger = visual.GetBelow<BannerClickTrigger>(inactive: true);
        _clickTrigger?.SetCallback(onClicked);
    }

    public void Deinitialize()
    {
        _clickTrigger?.SetCallback(null);
        if (_visual.Exists())
        {
            _visual.Active = false;
            _visualContainer.Remove(_visual);
        }

        (_visual, _clickTrigger) = (null, null);
    }
}
