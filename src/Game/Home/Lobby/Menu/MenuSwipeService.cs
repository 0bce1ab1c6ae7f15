using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>Pages of the lobby that pass on drags by themselves.</summary>
public enum ScreenType { SeasonalAlbum = 0 }

/// <summary>Lets a page that is no list of ours hand sideways drags to the lobby.</summary>
public interface IMenuSwipeService
{
    /// <summary>Says whose drags will follow.</summary>
    void InitializeScreenPageIndex(ScreenType screenType);

    void OnBeginDrag(Vector2 position);

    void OnDrag(Vector2 position);

    void OnEndDrag(Vector2 position);
}

public sealed class MenuSwipeService(ILogger logger) : IMenuSwipeService
{
    private static readonly Dictionary<ScreenType, string> ScreenNames = new() { [ScreenType.SeasonalAlbum] = "AlbumScreen" };

    private int _pageIndex;

    private static MenuManager? Menu => UIContainer.Instance?.MenuManager;

    public void InitializeScreenPageIndex(ScreenType screenType)
    {
        if (ScreenNames.TryGetValue(screenType, out var name))
            _pageIndex = Menu?.GetPageNumberByName(name) ?? -1;
        else
            logger.Error($"[{GetType().FullName}] Tried to access screen type without mapping, please make sure to update mapping");
    }

    public void OnBeginDrag(Vector2 position) => Menu?.OnBeginDrag(position, _pageIndex);

    public void OnDrag(Vector2 position) => Menu?.OnDrag(position, _pageIndex);

    public void OnEndDrag(Vector2 position) => Menu?.OnEndDrag(position, _pageIndex);
}
