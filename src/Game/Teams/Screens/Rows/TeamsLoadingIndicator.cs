using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Teams.Screens.Rows;

/// <summary>A spinner that is made when it is first needed.</summary>
public sealed class TeamsLoadingIndicator(Element anchor) : IDisposable
{
    private Element? _instance;
    private bool _visible;

    public void Show(bool visible)
    {
        if (visible == _visible || anchor.IsDestroyed)
            return;
        _visible = visible;
        if (visible && _instance == null)
            anchor.Add(_instance = new Picture("icons/loading", "Loading") { Size = new(150), Color = Palette.Lilac, Content = [new LoadingCircle { PlaysOnEnable = true }] });
        _instance?.Active = visible;
    }

    public void Dispose()
    {
        Show(false);
        _instance?.Destroy();
        _instance = null;
    }
}
