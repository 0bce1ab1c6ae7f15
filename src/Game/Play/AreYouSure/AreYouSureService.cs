using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.AreYouSure.Achievements;
using Oravine.Game.Play.AreYouSure.Converters;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>Asks before an attempt is lost: offers to play on, and tells what giving up costs.</summary>
public interface IAreYouSureService
{
    /// <summary>None while no pop-up is open.</summary>
    AreYouSureViewData? ViewData { get; }

    bool IsPopupOpen { get; set; }

    /// <summary>Stays after the pop-up has closed.</summary>
    AreYouSureReason? LastReason { get; }

    /// <summary>Ends when the pop-up stands.</summary>
    Task ShowPopup(GameState gameState, AreYouSureReason reason, LevelDifficulty levelDifficulty);

    /// <summary>For features that have something to lose only for a while.</summary>
    void RegisterToContentFlow(IAreYouSureAchievement achievement);

    void UnRegisterToContentFlow(IAreYouSureAchievement achievement);

    void InitializeConfig(AreYouSureConfigData? config);

    /// <summary>That of the open pop-up, or else of the last one.</summary>
    AreYouSureAnalyticsDataWrapper? GetAreYouSureAnalyticsDataWrapper();
}

/// <param name="container">The configuration needs this service at the start; what a pop-up needs is taken when one opens.</param>
public sealed class AreYouSureService(Container container, IAssetManager assets) : IAreYouSureService, IService
{
    private readonly Subscriptions _subscriptions = new();
    private readonly AreYouSureAchievementAssetLoader _assetLoader = new(assets);
    private Task<IPopupView?>? _view;
    private AreYouSureAnalyticsDataWrapper? _lastAnalytics;

    public AreYouSureConfigData? Config { get; private set; }

    public AreYouSureViewData? ViewData { get; private set; }

    public bool IsPopupOpen { get; set; }

    public AreYouSureReason? LastReason { get; private set; }

    private List<IAreYouSureAchievement> Achievements => field ??= [.. container.ResolveAll<IAreYouSureAchievement>()];

    public Task InitializeAsync()
    {
        _subscriptions.On<AreYouSureReviveSignal>(OnRevive).On<AreYouSureClosePopupSignal>(ClosePopup);
        _subscriptions.On<LevelStartSignal>(() => _assetLoader.LoadAll(Achievements)).On<ReturnToLobbySignal>(_assetLoader.Release);
        // The last bullet may still win a level that stands lost.
        _subscriptions.On<LevelAttemptClosedSignal>(ClosePopup);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _assetLoader.Release();
        return Task.CompletedTask;
    }

    public async Task ShowPopup(GameState gameState, AreYouSureReason reason, LevelDifficulty levelDifficulty)
    {
        // A level may be lost while the player is asked about leaving it.
        ClosePopup();
        var data = AreYouSureDataConverterFactory.GetConverter(reason, new(
            Config, gameState, levelDifficulty, container.Resolve<IAreYouSureDataProvider>(), container.Resolve<IAreYouSureActions>(), Achievements,
            container.Resolve<IAreYouSureReviveService>(), container.Resolve<IConfigDefaultsService>())).GetViewData();
        (ViewData, IsPopupOpen, LastReason) = (data, true, reason);
        _view = container.Resolve<IPopupService>().ShowAsync(new ResourceAsset(AreYouSureConst.PopupPath), data);

        // Without a pop-up nothing else would end a lost attempt.
        if (await _view == null && ViewData == data)
        {
            ClosePopup();
            data.SequenceEndedAction();
        }
    }

    public void RegisterToContentFlow(IAreYouSureAchievement achievement)
    {
        Achievements.Add(achievement);
        _assetLoader.LoadLate(achievement);
    }

    public void UnRegisterToContentFlow(IAreYouSureAchievement achievement) => Achievements.Remove(achievement);

    public void InitializeConfig(AreYouSureConfigData? config) => Config = config;

    public AreYouSureAnalyticsDataWrapper? GetAreYouSureAnalyticsDataWrapper() => ViewData?.AnalyticsDataWrapper ?? _lastAnalytics;

    private void OnRevive()
    {
        var rewards = ViewData?.RewardsData;
        ClosePopup();
        if (rewards?.Rewards is not { } list)
            return;
        var flow = container.Resolve<IGenericRewardsDataFlowHandler>();
        flow.QueueRewards(list, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.AreYouSurePlayOn));
        flow.ClaimQueuedRewardsImmediately(list).Forget();
    }

    private void ClosePopup()
    {
        if (_view is not { } view || ViewData is not { } data)
            return;
        (_view, ViewData, IsPopupOpen, _lastAnalytics) = (null, null, false, data.AnalyticsDataWrapper.Clone());
        CloseAsync(view, data).Forget();
    }

    private static async Task CloseAsync(Task<IPopupView?> showing, AreYouSureViewData data)
    {
        using (data)
        {
            if (await showing is { } view)
                await view.CloseAsync();
        }
    }
}
