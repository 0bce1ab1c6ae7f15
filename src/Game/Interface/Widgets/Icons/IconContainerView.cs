using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Widgets.Icons;

/// <summary>
/// Turns the object that it is on into a place for icons. They stand in order of priority, and those that are too many
/// are hidden.
/// </summary>
public class IconContainerView(IconContainerType containerType) : Component, IIconContainerView
{
    private readonly Dictionary<string, IconLoad> _loadingIcons = [];
    private readonly Dictionary<string, Task<bool>> _hidingIcons = [];
    private readonly Dictionary<string, IconView> _activeIcons = [];
    private readonly CancellationTokenSource _gameRestart = new();
    private IIconService? _iconService;
    private IAssetManager _assetManager = null!;
    private ILogger _logger = null!;
    private int _maxVisibleIconCount;

    protected IconContainerType ContainerType => containerType;

    public virtual void Construct(IAssetManager assetManager, ILogger logger, int maxVisibleIconCount)
    {
        (_assetManager, _logger, _maxVisibleIconCount) = (assetManager, logger, maxVisibleIconCount);
        Subscriptions.Of(this).On<GameRestartSignal>(_gameRestart.Cancel).On<LegacyIconStateChangedSignal>(UpdateChildrenVisibility);
    }

    public virtual async Task<IconView?> ShowIcon(IIconData iconData, IAsset asset)
    {
        var id = iconData.Id;
        while (_loadingIcons.TryGetValue(id, out var running))
        {
            if (!await running.Completion.Task)
                return null;
        }

        // An icon on its way out can't be kept: it is about to be destroyed.
        if (_hidingIcons.TryGetValue(id, out var hiding))
            await hiding;
        if (_activeIcons.TryGetValue(id, out var shown))
        {
            Update(shown, iconData);
            return shown;
        }

        var load = new IconLoad();
        _loadingIcons[id] = load;
        var icon = await Load(iconData, asset, load);
        _loadingIcons.Remove(id);
        load.Completion.SetResult(icon != null);
        return icon;
    }

    public virtual async Task<bool> HideIcon(string id)
    {
        if (_gameRestart.IsCancellationRequested)
            return false;
        if (_loadingIcons.TryGetValue(id, out var load))
        {
            load.Cancellation.Cancel();
            return true;
        }

        if (_hidingIcons.TryGetValue(id, out var running))
            return await running;
        if (!_activeIcons.TryGetValue(id, out var icon))
            return false;
        var hiding = Hide(id, icon);
        if (!hiding.IsCompleted)
            _hidingIcons[id] = hiding;
        return await hiding;
    }

    protected override void OnCreate()
    {
        _iconService = QiroApplication.RootContainer.Resolve<IIconService>();
        _iconService.AssignIconContainerView(this, containerType);
    }

    protected override void OnDestroy() => _iconService?.UnassignIconContainerView(this, containerType);

    private async Task<IconView?> Load(IIconData data, IAsset asset, IconLoad load)
    {
        using var cancellation = CancellationTokenSource.CreateLinkedTokenSource(load.Cancellation.Token, _gameRestart.Token, DestroyToken);
        IconView? icon = null;
        try
        {
            icon = await Instantiate(asset);
            if (icon == null)
                return null;
            cancellation.Token.ThrowIfCancellationRequested();
            _activeIcons[data.Id] = icon;
            Update(icon, data);
            await icon.Show();
            cancellation.Token.ThrowIfCancellationRequested();
            return icon;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            _logger.Error($"Unable to show {asset} due to exception {e}", IconService.LogTag);
        }

        _activeIcons.Remove(data.Id);
        if (icon.Exists())
            Release(icon.Owner);
        Arrange();
        return null;
    }

    private async Task<IconView?> Instantiate(IAsset asset)
    {
        var load = await _assetManager.InstantiateAsync(asset, new(nameof(IconContainerView), Tag: IconService.LogTag), Owner);
        if (load.Result is not { } made)
            return null;
        if (made.Get<IconView>() is { } icon)
            return icon;
        Release(made);
        _logger.Error($"Asset missing IconView component! {asset}", IconService.LogTag);
        return null;
    }

    private async Task<bool> Hide(string id, IconView icon)
    {
        var isHidden = false;
        try
        {
            if (icon.Exists())
            {
                await icon.Hide();
                _gameRestart.Token.ThrowIfCancellationRequested();
                isHidden = true;
            }
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            _logger.Error($"Can't hide {id} successfully {e}", IconService.LogTag);
        }

        _hidingIcons.Remove(id);
        _activeIcons.Remove(id);
        if (icon.Exists())
            Release(icon.Owner);
        if (!_gameRestart.IsCancellationRequested)
            Arrange();
        return isHidden;
    }

    private void Update(IconView icon, IIconData data)
    {
        icon.ContainerType = containerType;
        foreach (var part in icon.GetAllBelow<IIconViewComponent>())
            part.Initialize(data);
        Arrange();
    }

    private void Release(SceneObject icon)
    {
        // It is destroyed at the end of the frame, and must not take part in the order until then.
        Owner.Remove(icon);
        _assetManager.Release(icon);
    }

    private void Arrange()
    {
        if (IsDestroyed)
            return;
        SortByPriority();
        UpdateChildrenVisibility();
    }

    private void SortByPriority()
    {
        var order = _activeIcons.Values.OrderBy(icon => icon.IconData.Priority).Select(icon => icon.Owner)
            .Concat(Owner.Children.Where(child => child.Active && child.Get<LegacyIconView>() != null && child.Get<IconView>() == null)).ToList();
        for (var i = 0; i < order.Count; i++)
            order[i].SiblingIndex = i;
    }

    /// <summary>What is not locked goes first, and icons before the older buttons.</summary>
    private void UpdateChildrenVisibility()
    {
        var order = Owner.Children
            .Select(child => (Child: child, Icon: child.Get<IconView>(), Legacy: child.Get<LegacyIconView>()))
            .Where(entry => entry.Icon != null || entry.Legacy != null)
            .OrderBy(entry => (entry.Legacy?.IsLocked ?? entry.Icon!.IsLocked, entry.Legacy != null))
            .ToList();
        var count = 0;
        foreach (var (child, icon, legacy) in order)
        {
            var isShown = count < _maxVisibleIconCount && (icon != null || child.Active);
            if (icon != null)
                child.Active = isShown;
            else
                legacy!.SetVisible(isShown);
            if (isShown)
                count++;
        }
    }

    private sealed class IconLoad
    {
        public TaskCompletionSource<bool> Completion { get; } = new();

        public CancellationTokenSource Cancellation { get; } = new();
    }
}
