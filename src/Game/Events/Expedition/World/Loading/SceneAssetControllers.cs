/*
 * Brings in the parts of an expedition that are not tied to one chapter's items: the view holder,
 * the main character, the controls and the music. Each controller has a step that loads or shows
 * its part and reports success, and an Unload that lets go of it. Most announce what they made by
 * a signal, so listeners must be subscribed before the loading step runs.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.World.Loading;

public sealed class ExpeditionViewHolderController(
    IExpeditionLogger logger, ExpeditionAssetLoader assetLoader, IExpeditionAssetNameProvider assetNameProvider, Container container)
    : ExpeditionAssetController(logger, assetLoader, assetNameProvider, container), IExpeditionViewHolderController
{
    private const string BundleName = "view-holder";
    private const string AssetName = "view-holder";

    /// <summary>
    /// Held only so that Unload can destroy the object.
    /// </summary>
    private ExpeditionViewHolder? _viewHolder;

    public async Task<bool> InstantiateAsync()
    {
        // No container is given, so the object goes into the active scene itself.
        _viewHolder = await PresentPrefab<ExpeditionViewHolder>(BundleName, AssetName, null);
        return _viewHolder != null;
    }

    public void Unload()
    {
        // The object goes before its bundle. The check also covers one that was never made, so
        // Unload can be called at any time and more than once.
        if (_viewHolder.Exists())
            _viewHolder.Owner.Destroy();
        _viewHolder = null;
        UnloadBundle(BundleName);
    }
}

/// <summary>Brings the character that belongs to no single chapter.</summary>
public sealed class DefaultCharacterAssetController : ExpeditionAssetController, IDefaultCharacterAssetController, IDisposable
{
    private const string BundleName = "main-character";
    private const string AssetName = "main-character";

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Set anew by each announced chapter holder. Until the first one it is null, and a character
    /// would be put into the active scene instead.
    /// </summary>
    private SceneObject? _container;
    private ExpeditionCharacterHolder? _characterHolder;

    public DefaultCharacterAssetController(
        IExpeditionLogger logger, ExpeditionAssetLoader assetLoader, IExpeditionAssetNameProvider assetNameProvider, Container container)
        : base(logger, assetLoader, assetNameProvider, container) =>
        _subscriptions.On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), holder => _container = holder.CharacterContainer);

    public void Dispose() => _subscriptions.Dispose();

    /// <summary>
    /// The old character is gone before the new one is loaded, so a failed load leaves none, gives
    /// false and sends no signal.
    /// </summary>
    public async Task<bool> ShowDefaultCharacter()
    {
        // A change of the chapter brings a new one.
        DestroyCharacter();
        _characterHolder = await PresentPrefab<ExpeditionCharacterHolder>(BundleName, AssetName, _container);
        if (_characterHolder == null)
            return false;
        SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionCharacterHolder>>().Invoke(_characterHolder);
        return true;
    }

    public void Unload()
    {
        DestroyCharacter();
        UnloadBundle(BundleName);
    }

    /// <summary>
    /// Used both before a new character is shown and on unloading. Clearing the field keeps a later
    /// call from touching a destroyed object.
    /// </summary>
    private void DestroyCharacter()
    {
        if (_characterHolder.Exists())
            _characterHolder.Owner.Destroy();
        _characterHolder = null;
    }
}

/// <summary>Brings the controls that belong to no single chapter.</summary>
public sealed class DefaultUiAssetController(
    IExpeditionLogger logger, ExpeditionAssetLoader assetLoader, IExpeditionAssetNameProvider assetNameProvider, Container container,
    IPopupService popupService, IExpeditionAssetsRegistry assetsRegistry, IGameShutdownCancellationTokenProvider shutdownTokenProvider)
    : ExpeditionAssetController(logger, assetLoader, assetNameProvider, container), IDefaultUiAssetController
{
    private const string BundleName = "hud";
    private const string AssetName = "hud";

    /// <summary>
    /// Taken once when the controller is made; it is handed to the pop-up service so that showing
    /// the controls can be cancelled when the game shuts down.
    /// </summary>
    private readonly CancellationToken _gameCancellationToken = shutdownTokenProvider.Token;
    private ExpeditionUiHolder? _uiHolder;

    /// <summary>
    /// The controls are shown as a pop-up from an asset in the registry, which must therefore hold
    /// it before this call. A missing asset or a pop-up of another type gives false, and neither
    /// the field nor the signal is touched.
    /// </summary>
    public async Task<bool> InstantiateDefaultUi()
    {
        if (assetsRegistry.GetAsset(AssetName, BundleName) is not { } asset
            || await popupService.ShowAsync(asset, "", _gameCancellationToken) is not ExpeditionUiHolder holder)
            return false;

        _uiHolder = holder;
        SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionUiHolder>>().Invoke(holder);
        return true;
    }

    public void Unload()
    {
        // Not only destroyed: the pop-ups count who is open.
        if (_uiHolder.Exists())
            _uiHolder.GiveUp();
        _uiHolder = null;
        UnloadBundle(BundleName);
    }
}

/// <summary>Brings the expedition's music. A run does without it where there is none.</summary>
public sealed class SoundAssetController(
    IExpeditionLogger logger, ExpeditionAssetLoader assetLoader, IExpeditionAssetNameProvider assetNameProvider, Container container)
    : ExpeditionAssetController(logger, assetLoader, assetNameProvider, container), ISoundAssetController
{
    private const string BundleName = "sound-track";
    private const string AssetName = "sound-track";

    /// <summary>
    /// The result is true with or without music, so a missing track does not stop the loading.
    /// Listeners get the signal only when a clip was found and must not wait for it.
    /// </summary>
    public async Task<bool> PreloadAsset()
    {
        if (await PreloadAsset<AudioClip>(BundleName, AssetName) is { } music)
            SignalBus.Get<ExpeditionAssetUpdatedSignal<AudioClip>>().Invoke(music);
        return true;
    }

    public void Unload() => UnloadBundle(BundleName);
}

/// <summary>The looks of rewards come by themselves.</summary>
public sealed class RewardsAssetController : IRewardsAssetController
{
    /// <summary>
    /// Has nothing to load, so it hands back a finished task and callers can await it like the
    /// other loading steps.
    /// </summary>
    public Task<bool> PreloadRewards() => Task.FromResult(true);

    public void Unload()
    {
    }
}
