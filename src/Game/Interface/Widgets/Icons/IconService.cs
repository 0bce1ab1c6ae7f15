using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Interface.Widgets.Icons;

/// <summary>Shows the icons of features in their places on the screens, whether these stand already or not.</summary>
public interface IIconService
{
    void AssignIconContainerView(IIconContainerView iconContainerView, IconContainerType containerType);

    void UnassignIconContainerView(IIconContainerView iconContainerView, IconContainerType containerType);

    /// <summary>The icon, or none when it can't be shown. While its place is missing, the task waits for it.</summary>
    Task<IconView?> ShowIcon(IAsset asset, IIconData data, IconContainerType containerType);

    Task<bool> HideIcon(string iconId, IconContainerType containerType);
}

/// <summary>A place for icons, as the service sees it.</summary>
public interface IIconContainerView
{
    void Construct(IAssetManager assetManager, ILogger logger, int maxVisibleIconCount);

    Task<IconView?> ShowIcon(IIconData iconData, IAsset asset);

    Task<bool> HideIcon(string id);
}

public sealed class IconService(
    ILogger logger, IAssetManager assetManager, IConfigDefaultsService configDefaultsService,
    IOfflineService offlineService, IIconContainerViewStorage iconContainerViewStorage) : IIconService, IListener
{
    internal const string LogTag = "IconService";

    private const int DefaultVisibleIcons = 7;

    private readonly Dictionary<IconContainerType, IIconContainerView> _containers = [];
    private readonly Dictionary<IconContainerType, Dictionary<string, PendingShowIconTask>> _pendingShowIconTasks = [];
    private readonly Dictionary<string, IBadgeClickHandler> _clickHandlers = [];

    public int MaxVisibleIconCountLeft => configDefaultsService.GetClientDefault("max_visible_icon_count_left", DefaultVisibleIcons);

    public int MaxVisibleIconCountRight => configDefaultsService.GetClientDefault("max_visible_icon_count_right", DefaultVisibleIcons);

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<RegisterBadgeClickSignal>(), RegisterBadge)
        .On(SignalBus.Get<IconClickedSignal>(), OnIconClicked);

    public void AssignIconContainerView(IIconContainerView iconContainerView, IconContainerType containerType)
    {
        _containers[containerType] = iconContainerView;
        iconContainerView.Construct(assetManager, logger, LimitOf(containerType));
        if (!_pendingShowIconTasks.Remove(containerType, out var waiting))
            return;
        foreach (var request in waiting.Values)
            Replay(request, iconContainerView).Forget(LogTag);
    }

    public void UnassignIconContainerView(IIconContainerView iconContainerView, IconContainerType containerType)
    {
        if (_containers.GetValueOrDefault(containerType) == iconContainerView)
            _containers.Remove(containerType);
    }

    public async Task<IconView?> ShowIcon(IAsset asset, IIconData? data, IconContainerType containerType)
    {
        if (data == null)
        {
            logger.Error("Icon data is invalid!", LogTag);
            return null;
        }

        if (!IsValid(data.Id))
            return null;
        if (_containers.TryGetValue(containerType, out var container))
            return await container.ShowIcon(data, asset);

        if (!_pendingShowIconTasks.TryGetValue(containerType, out var waiting))
            _pendingShowIconTasks[containerType] = waiting = [];
        if (!waiting.TryGetValue(data.Id, out var request))
            waiting[data.Id] = request = new();
        (request.IconData, request.Asset) = (data, asset);
        return await request.Shown.Task;
    }

    public async Task<bool> HideIcon(string iconId, IconContainerType containerType)
    {
        if (!IsValid(iconId))
            return false;
        if (_containers.TryGetValue(containerType, out var container))
            return await container.HideIcon(iconId);

        iconContainerViewStorage.RemoveIcon(containerType, iconId);
        if (_pendingShowIconTasks.TryGetValue(containerType, out var waiting) && waiting.Remove(iconId, out var request))
            request.Shown.TrySetResult(null);
        return true;
    }

    private static async Task Replay(PendingShowIconTask request, IIconContainerView container) =>
        request.Shown.TrySetResult(await container.ShowIcon(request.IconData, request.Asset));

    private int LimitOf(IconContainerType containerType) => containerType switch
    {
        IconContainerType.LobbyTop => 1,
        IconContainerType.LobbyLeft => MaxVisibleIconCountLeft,
        _ => MaxVisibleIconCountRight,
    };

    private bool IsValid(string? iconId)
    {
        if (!string.IsNullOrWhiteSpace(iconId))
            return true;
        logger.Error("Icon ID is empty!", LogTag);
        return false;
    }

    private void RegisterBadge(string id, IBadgeClickHandler handler) => _clickHandlers[id] = handler;

    private void OnIconClicked(string id)
    {
        if (!_clickHandlers.TryGetValue(id, out var handler))
            return;
        if (offlineService.IsOnline)
            handler.OnClickOnline();
        else
            handler.OnClickOffline();
    }

    /// <summary>A request whose place is not there yet. Of several for one icon, the last one says what to show.</summary>
    private sealed class PendingShowIconTask
    {
        public IIconData IconData { get; set; } = null!;

        public IAsset Asset { get; set; } = null!;

        public TaskCompletionSource<IconView?> Shown { get; } = new();
    }
}

[RootInstaller]
public sealed class IconServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<IconService>().AsInterfaces();
        bind.Single<IconContainerViewStorage>().AsInterfaces();
    }
}
