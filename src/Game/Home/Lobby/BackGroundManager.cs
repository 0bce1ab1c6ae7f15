namespace Oravine.Game.Home.Lobby;

/// <summary>The lobby's background. A soft shade on its sky sets off what stands at the top.</summary>
public sealed class BackGroundManager(Element darkener) : Component
{
    private const float ShadeHeight = 420;

    private static readonly Mould Shade = new(Palette.Deep.WithAlpha(0.06f), Palette.Deep.WithAlpha(0));

    /// <summary>None while the lobby does not stand.</summary>
    public static BackGroundManager? Instance { get; private set; }

    public void SetDarkenerVisibility(bool value) => darkener.Active = value;

    internal static Element MakeDarkener() => new Plate(Shade, "Darkener")
    {
        AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Size = new(0, ShadeHeight),
    };

    protected override void OnCreate() => Instance = this;

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }
}
