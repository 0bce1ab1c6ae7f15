/*
 * Keeps a pool of path items for each style and lends them out. GetNavigationPathItem loads the
 * library, then takes an item of the style that is not in the active list, or makes one from the
 * library's template. ClearNavigationPathItems empties the active list, which frees the items at
 * once, even while their particles are still being cleared. The container for new items comes with
 * the chapter's holder, and HasValidAsset tells whether it is there.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World.Loading;

namespace Oravine.Game.Events.Expedition.World.Navigation;

/// <summary>Brings the lines that show a way, and uses each again.</summary>
public sealed class NavigationAssetController : ExpeditionAssetController, INavigationAssetController, IDisposable
{
    private const string BundleName = "navigation-helper";
    private const string AssetName = "navigation-helper";
    private const float DotDistanceFallback = 2;
    private const float PathRetraceStepsFallback = 10;

    private readonly Subscriptions _subscriptions = new();
    private readonly List<ExpeditionNavigationPathItem> _activeNavigationPathItems = [];
    /// <summary>
    /// Holds the taken items as well as the free ones; an item is free when the active list lacks
    /// it.
    /// </summary>
    private readonly Dictionary<ExpeditionNavigationStyle, List<ExpeditionNavigationPathItem>> _navigationPathItemPool = [];
    private SceneObject? _container;
    private ExpeditionNavigationPathLibrary? _library;

    public NavigationAssetController(
        IExpeditionLogger logger, ExpeditionAssetLoader assetLoader, IExpeditionAssetNameProvider assetNameProvider, Container container)
        : base(logger, assetLoader, assetNameProvider, container) =>
        _subscriptions.On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), holder => _container = holder.NavigationContainer);

    public void Dispose() => _subscriptions.Dispose();

    /// <summary>
    /// A load that brought nothing leaves the field null, so the next call tries again.
    /// </summary>
    public async Task LoadNavigationLibrary() => _library ??= await PreloadAsset<ExpeditionNavigationPathLibrary>(BundleName, AssetName);

    public async Task<ExpeditionNavigationPathItem?> GetNavigationPathItem(ExpeditionNavigationStyle style)
    {
        await LoadNavigationLibrary();
        if (_library == null)
            return null;

        if (!_navigationPathItemPool.TryGetValue(style, out var pool))
            _navigationPathItemPool[style] = pool = [];
        // A destroyed item could otherwise be found as free and handed out.
        pool.RemoveAll(item => !item.Exists());
        if ((pool.Find(item => !_activeNavigationPathItems.Contains(item)) ?? Make(style, pool)) is not { } item)
            return null;
        _activeNavigationPathItems.Add(item);
        return item;
    }

    /// <summary>
    /// Gives the fallback until LoadNavigationLibrary has brought a library.
    /// </summary>
    public float GetDotGap() => _library?.NavigationDotDistance ?? DotDistanceFallback;

    public float GetPathRetraceSteps() => _library?.NavigationPathRetraceSteps ?? PathRetraceStepsFallback;

    public void ClearNavigationPathItems()
    {
        // Copied because the active list has to be empty before the teardown: the callback below
        // reads it to see which items were taken again.
        List<ExpeditionNavigationPathItem> cleared = [.. _activeNavigationPathItems];
        _activeNavigationPathItems.Clear();
        foreach (var item in cleared.Where(item => item.Exists()))
        {
            // It may have been taken again in the meantime.
            ExpeditionParticleTeardownHelper.ClearAndRunAsync(item.Owner, line => line.Active = _activeNavigationPathItems.Contains(item)).Forget("Expedition");
        }
    }

    /// <summary>
    /// The result is not kept in the field, so GetDotGap goes on giving its fallback until
    /// LoadNavigationLibrary has run.
    /// </summary>
    public Task PreloadBundle() => PreloadAsset<ExpeditionNavigationPathLibrary>(BundleName, AssetName);

    public bool HasValidAsset() => _container.Exists();

    /// <summary>
    /// The pool stays; items that are gone drop out at the next GetNavigationPathItem.
    /// HasValidAsset is false until a new holder brings a container.
    /// </summary>
    public void Unload()
    {
        (_library, _container) = (null, null);
        UnloadBundle(BundleName);
    }

    private ExpeditionNavigationPathItem? Make(ExpeditionNavigationStyle style, List<ExpeditionNavigationPathItem> pool)
    {
        // The name comes from a bundle, so only what the game has counts.
        if (_library!.GetTemplateForCategory(style, Logger) is not { } template || !Templates.Has(template))
            return null;
        var item = InstantiatePrefab<ExpeditionNavigationPathItem>(Templates.Create(template), _container);
        if (item != null)
            pool.Add(item);
        return item;
    }
}
