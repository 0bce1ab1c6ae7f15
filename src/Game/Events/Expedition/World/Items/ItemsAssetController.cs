/*
 * Loads the item libraries that a chapter's interactions name, groups the interactions by spawn,
 * and shows on a spawn the state of its first interaction that is not yet passed, or a passed
 * state when none is left. InstallChapterItems runs the whole path and ends in InstantiateAssets;
 * UpdateAssetBySpawnId later repeats the last step for one spawn from the same records. The spawns
 * arrive through a signal, so the chapter holder must be announced before items are installed.
 * Subclasses say where the spawns are, whether the records cover the player's next steps, and what
 * a passed spawn changes.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Glow;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World.Loading;

namespace Oravine.Game.Events.Expedition.World.Items;

/// <summary>Puts the items of a chapter on their spawns, each in the state that its interactions have reached.</summary>
public abstract class ItemsAssetController<TSpawnType> : ExpeditionAssetController, IItemsAssetController, IDisposable where TSpawnType : InteractionItemSpawnHolder
{
    /// <summary>Stands for an interaction's id where all interactions are passed.</summary>
    public const string PassedState = "passed_state";

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Keyed by bundle name. A null value means that loading has begun but no verified config has
    /// come of it, so the presence of a key says only that the library was asked for.
    /// </summary>
    private readonly Dictionary<string, ExpeditionItemsLibraryConfig?> _loadedItemsLibraryConfigs = [];
    /// <summary>
    /// Keyed by spawn id. Filled by PrepareAssetsToInstantiation and read by the later updates and
    /// effects, which find nothing for a spawn that has no interactions.
    /// </summary>
    private readonly Dictionary<string, InteractionAssetData> _interactionAssetData = [];
    private readonly IConfigDefaultsService _configDefaultsService;
    private readonly IExpeditionConfigService _expeditionConfigService;
    private readonly IExpeditionGlowController _expeditionGlowController;
    /// <summary>
    /// Set by any library that fails to load or verify, and read once all loads have ended. It is
    /// reset at the start of each install, so that an old failure does not block a new chapter.
    /// </summary>
    private bool _isAssetError;

    protected ItemsAssetController(
        IExpeditionLogger logger, ExpeditionAssetLoader assetLoader, IExpeditionAssetNameProvider assetNameProvider, Container container,
        IConfigDefaultsService configDefaultsService, INonLinearExpeditionInfoModel expeditionInfoModel, IExpeditionConfigService expeditionConfigService,
        IExpeditionGlowController expeditionGlowController) : base(logger, assetLoader, assetNameProvider, container)
    {
        (_configDefaultsService, InfoModel) = (configDefaultsService, expeditionInfoModel);
        (_expeditionConfigService, _expeditionGlowController) = (expeditionConfigService, expeditionGlowController);
        // Each announced chapter holder replaces the whole set of spawns, and spawn ids are looked
        // up in the newest set from then on.
        _subscriptions.On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), holder => Spawns = FindSpawns(holder));
    }

    /// <summary>The places of the chapter that is shown.</summary>
    protected IReadOnlyDictionary<string, TSpawnType> Spawns { get; private set; } = new Dictionary<string, TSpawnType>();

    protected INonLinearExpeditionInfoModel InfoModel { get; }

    /// <summary>
    /// Without a current chapter the list is empty, so the loops over it do nothing.
    /// </summary>
    private IReadOnlyList<IInteractionInfo> Interactions => InfoModel.CurrentChapter?.InteractionsInfo ?? [];

    public void Dispose()
    {
        _subscriptions.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Gives false if a library, a state or an item fails. A chapter without interactions loads no
    /// library and still goes on to mark its spawns as passed.
    /// </summary>
    public virtual async Task<bool> InstallChapterItems()
    {
        // The records point into the library configs, so both are dropped together before new ones
        // are read.
        _interactionAssetData.Clear();
        UnloadLibraries();
        _isAssetError = false;
        List<Task> loading = [];
        foreach (var interaction in Interactions)
        {
            // An async method runs up to its first await before it returns, so LoadItemsLibrary
            // has entered its key by the time the next interaction is checked. Five interactions
            // from two bundles thus start two loads, which run side by side.
            if (!_loadedItemsLibraryConfigs.ContainsKey(interaction.AssetBundleKey ?? ""))
                loading.Add(LoadItemsLibrary(interaction.AssetBundleKey ?? ""));
        }

        if (_configDefaultsService.GetToggle(ExpeditionToggles.FeatureToggles.FORCE_UNLOAD_RESOURCES_BETWEEN_CHAPTERS, false))
            await UnusedAssets.Release();
        await Task.WhenAll(loading);
        // The order matters: preparing reads the configs without null checks, so it must not start
        // after a failed library.
        return !_isAssetError && await PrepareAssetsToInstantiation();
    }

    /// <summary>
    /// Needs the records that PrepareAssetsToInstantiation fills. Calling it again is cheap for
    /// spawns whose item is still the right one, since InstantiateItemAsset keeps those.
    /// </summary>
    public virtual async Task<bool> InstantiateAssets()
    {
        if (!ValidateItemForCurrentProgress())
            return false;
        var installed = await Task.WhenAll(_interactionAssetData.Select(entry => InstantiateItemAsset(entry.Key, entry.Value)).ToList());
        // One failure makes the result false, but the other items have been installed by then and
        // stay. With no records at all the result is true.
        return installed.All(isInstalled => isInstalled);
    }

    public IInteractionItemSpawnHolder? GetSpawnHolderById(string spawnId) => Spawns.GetValueOrDefault(spawnId);

    /// <summary>
    /// False also when no interaction belongs to the spawn, as there is then no record to install
    /// from.
    /// </summary>
    public Task<bool> UpdateAssetBySpawnId(string spawnId) =>
        FindAssetData(spawnId) is { } data ? InstantiateItemAsset(spawnId, data) : Task.FromResult(false);

    /// <summary>
    /// Shows the effect and its overlay in the spawn's effect container. Either may be missing
    /// without stopping the other, and a spawn without a record or a container is passed over
    /// silently.
    /// </summary>
    public async Task InstantiateInteractionEffect(
        string spawnId, ExpeditionParticleEffectExtensionSettings? interactionEffectSettings, ExpeditionParticleEffectExtensionSettings? overlaytionEffectSettings)
    {
        if (FindAssetData(spawnId) is not { } data || Spawns.GetValueOrDefault(spawnId)?.EffectContainer is not { } container)
            return;

        var library = _loadedItemsLibraryConfigs.GetValueOrDefault(data.BundleName);
        // The installed item may bring its own effect. It is a function that yields the object, so
        // it is called only when the effect is really wanted.
        var replaced = data.InstalledHolder.Exists() ? data.InstalledHolder.ReplacedInteractionEffect : null;
        // Falls through to the effect named by the item, and then to the library's default, both
        // when there is no replacement and when the replacement lacks the holder component. The
        // settings are applied only on this second way.
        var effect = (replaced == null ? null : InstantiatePrefab<ExpeditionInteractionEffectHolder>(replaced(), container))
            ?? await SetupEffectHolder(interactionEffectSettings, data.Config.InteractionEffect, data.BundleName, container, library?.DefaultInteractionEffect);
        var overlay = await SetupEffectHolder(
            overlaytionEffectSettings, data.Config.OverlayInteractionEffect, data.BundleName, container, library?.DefaultOverlayEffect);

        // Both effects are made before either is announced, so listeners to the first signal
        // already find the overlay in the scene.
        var created = SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionInteractionEffectHolder>>();
        if (effect != null)
            created.Invoke(effect);
        if (overlay != null)
            created.Invoke(overlay);
    }

    public void Unload()
    {
        UnloadLibraries();
        _interactionAssetData.Clear();
    }

    /// <summary>
    /// Called from the signal handler each time a chapter holder is announced; the result becomes
    /// Spawns as it is.
    /// </summary>
    protected abstract IReadOnlyDictionary<string, TSpawnType> FindSpawns(ExpeditionChapterHolder holder);

    /// <summary>Whether all that the player can do next has an item to show.</summary>
    protected abstract bool ValidateItemForCurrentProgress();

    /// <summary>
    /// Called for spawns that no interaction uses and before a passed state is shown. It can come
    /// more than once for the same spawn, so an override must bear repetition.
    /// </summary>
    protected virtual void SetSpawnAsPassed(string spawnId)
    {
    }

    protected InteractionAssetData? FindAssetData(string spawnId) => _interactionAssetData.GetValueOrDefault(spawnId);

    private void UnloadLibraries()
    {
        foreach (var name in _loadedItemsLibraryConfigs.Keys)
            UnloadBundle(name);
        _loadedItemsLibraryConfigs.Clear();
    }

    private async Task LoadItemsLibrary(string libraryName)
    {
        // Known from now on, so that each library is loaded once.
        _loadedItemsLibraryConfigs[libraryName] = null;
        var config = await PreloadAsset<ExpeditionItemsLibraryConfig>(libraryName, libraryName);
        if (VerifyLibraryConfig(config, libraryName))
            _loadedItemsLibraryConfigs[libraryName] = config;
        else
            _isAssetError = true;
    }

    /// <summary>
    /// Checks that the library has an item for the interactions that name this bundle, and logs
    /// every missing name before failing, so that one run shows all the gaps.
    /// </summary>
    private bool VerifyLibraryConfig(ExpeditionItemsLibraryConfig? itemsLibraryConfig, string libraryName)
    {
        if (itemsLibraryConfig?.Items is not { } items)
        {
            Logger.LogError(itemsLibraryConfig == null ? "itemsLibraryConfig is null" : "Items is null");
            return false;
        }

        List<string?> missing =
        [
            .. Interactions.Where(interaction => interaction.AssetBundleKey == libraryName)
                .Select(interaction => interaction.AssetItem).Where(name => !items.Exists(item => item.ItemName == name)),
        ];
        foreach (var name in missing)
            Logger.LogError($"ExpeditionItemsLibraryConfig of the {libraryName} bundle doesn't have item config for {name}");
        return missing.Count == 0;
    }

    /// <summary>
    /// Turns the interactions into one record per spawn, then installs them. It stops at the first
    /// interaction whose state index its item does not have.
    /// </summary>
    private Task<bool> PrepareAssetsToInstantiation()
    {
        foreach (var interaction in Interactions)
        {
            var info = InfoModel.GetInteractionInfo(interaction.InteractionId)!;
            var item = _loadedItemsLibraryConfigs[interaction.AssetBundleKey ?? ""]!.Items.Find(item => item.ItemName == interaction.AssetItem)!;
            var states = item.InteractionStates?.Count ?? 0;
            // Indexes start at zero: with 3 states, index 2 passes and 3 fails. An item without
            // states fails even for index 0, and the message then gives -1 as the maximum.
            if (info.StateIndex >= states)
            {
                Logger.LogError(
                    $"Can't install item {interaction.AssetItem} from {interaction.AssetBundleKey} bcs there is no state by spawn id {info.SpawnId} "
                    + $"max state index is {states - 1}. Check: {interaction.InteractionId}");
                return Task.FromResult(false);
            }

            // Several interactions can share a spawn. The first one met fixes the bundle and the
            // item config; later ones add only their ids.
            if (!_interactionAssetData.TryGetValue(info.SpawnId, out var data))
                _interactionAssetData[info.SpawnId] = data = new(interaction.AssetBundleKey ?? "", item);
            data.InteractionsId.Add(interaction.InteractionId!);
        }

        // A spawn that no interaction uses has nothing left to be done there, so it counts as
        // passed from the start.
        foreach (var spawnId in Spawns.Keys.Except(_interactionAssetData.Keys))
            SetSpawnAsPassed(spawnId);
        // InstantiateItemAsset takes the first id that is not passed, so this order decides which
        // interaction a shared spawn shows.
        foreach (var data in _interactionAssetData.Values)
            data.InteractionsId.Sort(CompareIds);
        return InstantiateAssets();
    }

    /// <summary>As text, with the separators before the digits: 10 comes before 2.</summary>
    private static int CompareIds(string one, string other)
    {
        for (var i = 0; i < one.Length && i < other.Length; i++)
        {
            // The underscore has a higher character code than the digits, so a plain comparison
            // would put "10_1" before "1_3". Here they first differ at index 1, '_' against '0',
            // and "1_3" comes first.
            if (one[i] != other[i])
                return one[i] == '_' ? -1 : other[i] == '_' ? 1 : one[i].CompareTo(other[i]);
        }

        // Reached when one id begins with the whole of the other: "1_1" has length 3 and "1_10"
        // has 4, so the shorter comes first. Equal ids give 0.
        return one.Length.CompareTo(other.Length);
    }

    /// <summary>
    /// Brings one spawn in line with the player's progress: it picks the open interaction, keeps a
    /// fitting item, or removes the old one and builds the next.
    /// </summary>
    private async Task<bool> InstantiateItemAsset(string spawnId, InteractionAssetData data)
    {
        if (Spawns.TryGetValue(spawnId, out var spawn))
        {
            spawn.SetAvailableBlocksEnabled(!spawn.IsHiddenByFog);
            // A spawn in fog counts as success though nothing is built or removed, so it does not
            // fail the chapter. It needs another call after the fog is gone to get its item.
            if (spawn.IsHiddenByFog)
                return true;
        }

        // Null means that all interactions of this spawn are passed; the constant PassedState then
        // stands in for the id in the steps below.
        var open = data.InteractionsId.Find(id => !InfoModel.IsPassedInteraction(id));
        var template = open == null ? data.Config.PassedState : data.Config.InteractionStates![InfoModel.GetInteractionInfo(open)!.StateIndex];
        var installId = open ?? PassedState;
        if (data.InstalledHolder.Exists())
        {
            // The id alone decides whether the item is kept, so repeated updates do not rebuild
            // it.
            if (data.InstalledHolder.InteractionId == installId)
                return true;
            var old = data.InstalledHolder;
            // Cleared before the new item is awaited. If that load fails, the record says that
            // nothing is installed, and a later call tries again.
            data.InstalledHolder = null;
            ExpeditionParticleTeardownHelper.ClearAndDestroy(old.Owner);
        }

        if (await InstantiateItemByState(template, data, installId, spawnId))
            return true;
        SignalBus.Get<ReportExpeditionMetricSignal>().Invoke(new("failed_to_load_asset", InfoModel.CurrentChapter?.ChapterId));
        return false;
    }

    /// <summary>
    /// An open interaction must have a template and a prefab, or the result is false. A passed one
    /// may lack both, and its spawn is then left empty with a true result.
    /// </summary>
    private async Task<bool> InstantiateItemByState(string? template, InteractionAssetData data, string interactionId, string spawnId)
    {
        if (!Spawns.TryGetValue(spawnId, out var spawn))
        {
            Logger.LogError($"Can't install interaction item {interactionId}, bcs there is no spawn holder with spawn id: {spawnId}");
            return false;
        }

        var library = _loadedItemsLibraryConfigs.GetValueOrDefault(data.BundleName);
        var isPassedState = interactionId == PassedState;
        if (isPassedState)
        {
            template = string.IsNullOrEmpty(template) ? library?.DefaultPassedItemState : template;
            // Comes before the checks below, so the spawn is marked as passed even when it ends up
            // with nothing to show.
            SetSpawnAsPassed(spawnId);
            if (string.IsNullOrEmpty(template) || ShouldSkipPassedState(spawnId))
                return LeaveEmpty(spawnId);
        }
        else if (string.IsNullOrEmpty(template))
        {
            Logger.LogError($"Can't install item from {data.BundleName} for interactionId {interactionId} bcs prefab name if empty");
            return false;
        }

        if (await PresentPrefab<ExpeditionItemStateHolder>(data.BundleName, template, spawn.ItemContainer) is not { } holder)
        {
            if (isPassedState)
                return LeaveEmpty(spawnId);
            Logger.LogError($"State of {template} from {data.BundleName} by index {spawnId} doesn't have ExpeditionItemStateHolder component");
            return false;
        }

        Install(holder, data, library, interactionId, spawnId);
        return true;
    }

    /// <summary>
    /// The animation settings are handed over from the general to the particular: library, item,
    /// then state. The holder is recorded before it is announced, so a listener that asks for this
    /// spawn's effect gets the one of the new item.
    /// </summary>
    private void Install(ExpeditionItemStateHolder holder, InteractionAssetData data, ExpeditionItemsLibraryConfig? library, string interactionId, string spawnId)
    {
        var animation = new ReplacedCharacterAnimationConfig();
        if (library != null)
            animation.InitReplacedLibraryAnimation(library);
        animation.InitReplacedConfigAnimation(data.Config);
        animation.InitReplacedStateAnimation(holder);
        var isPassedState = interactionId == PassedState;
        holder.InitItemInfo(spawnId, interactionId, isPassedState, animation, InfoModel.GetInteractionInfoData(interactionId));
        data.InstalledHolder = holder;
        SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionItemStateHolder>>().Invoke(holder);
        if (!isPassedState)
            _expeditionGlowController.QueueInitGlowForInteraction(holder);
    }

    /// <summary>
    /// The record keeps no holder in this case, so a later update of the spawn comes through here
    /// and sends the signal again.
    /// </summary>
    private static bool LeaveEmpty(string spawnId)
    {
        SignalBus.Get<ExpeditionRemoveItemStateHolderSignal>().Invoke(spawnId);
        return true;
    }

    /// <summary>
    /// Both the general switch and the interaction's own option must be on. If the interaction or
    /// its data is not found, the passed state is shown.
    /// </summary>
    private bool ShouldSkipPassedState(string spawnId) =>
        _expeditionConfigService.RemovePassedState
        && InfoModel.GetInteractionInfoBySpawnId(spawnId) is { } info
        && InfoModel.GetInteractionDataById(info.IdInfo.InteractionId) is { } data
        && NonLinearInteractionClientOptionsHelper.GetBoolClientOptionValue(data, "skipPassedState", false);

    /// <summary>
    /// The default effect is tried when no name is given and also when the named one cannot be
    /// presented. Null means that neither gave a holder.
    /// </summary>
    private async Task<ExpeditionInteractionEffectHolder?> SetupEffectHolder(
        ExpeditionParticleEffectExtensionSettings? settings, string? effectName, string bundleName, SceneObject container, string? defaultEffectName)
    {
        var holder = string.IsNullOrEmpty(effectName) ? null : await PresentPrefab<ExpeditionInteractionEffectHolder>(bundleName, effectName, container);
        if (holder == null && !string.IsNullOrEmpty(defaultEffectName))
            holder = await PresentPrefab<ExpeditionInteractionEffectHolder>(bundleName, defaultEffectName, container);
        if (settings != null && holder?.ParticleEffectExtensionComponent is { } extension)
            extension.Init(settings);
        return holder;
    }

    /// <summary>What stands on a spawn, and what may stand there.</summary>
    protected sealed class InteractionAssetData(string bundleName, ExpeditionItemConfig config)
    {
        public string BundleName => bundleName;

        public ExpeditionItemConfig Config => config;

        /// <summary>
        /// In the order of CompareIds once preparing is done; the first id not yet passed is the
        /// one on show.
        /// </summary>
        public List<string> InteractionsId { get; } = [];

        /// <summary>
        /// Null before the first install, during a change of items, after a failed load, and where
        /// a passed spawn was left empty.
        /// </summary>
        public ExpeditionItemStateHolder? InstalledHolder { get; set; }
    }
}
