namespace Oravine.Game.Interface.Screens.Sorting;

public interface ISafeAreaProvider
{
    /// <summary>The part of the screen that nothing covers, in pixels from the lower left corner.</summary>
    Rect SafeArea { get; }
}

/// <summary>A window has neither notches nor round corners.</summary>
public sealed class SafeAreaProvider : ISafeAreaProvider
{
    public Rect SafeArea => new(0, 0, Display.PixelWidth, Display.PixelHeight);
}

[RootInstaller]
public sealed class SafeAreaInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<SafeAreaProvider>().AsInterfaces();
}

/// <summary>Fits its element to the safe area; the bottom reaches the screen's edge.</summary>
/// <param name="topOffsetFactor">How much of the room above the safe area is used after all: 0 nothing, 1 everything.</param>
public sealed class SafeAreaView(float topOffsetFactor = 0) : Component
{
    public void UpdateSafeArea(Rect safeArea)
    {
        var (width, height) = (Display.PixelWidth, Display.PixelHeight);
        var top = (safeArea.Y + safeArea.Height) / height;
        var fitted = (Element)Owner;
        fitted.AnchorMin = new(safeArea.X / width, 0);
        fitted.AnchorMax = new((safeArea.X + safeArea.Width) / width, top + topOffsetFactor * (1 - top));
    }

    [Inject]
    public void Inject(ISafeAreaProvider provider) => UpdateSafeArea(provider.SafeArea);
}
