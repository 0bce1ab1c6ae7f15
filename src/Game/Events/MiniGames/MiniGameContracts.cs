using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MiniGames;

/// <summary>Holds the parts of one event together, from its start to its last reward.</summary>
public interface IMiniGameLiveOpController
{
    bool IsCompletedAllStages { get; }

    /// <summary>The end has begun, and nothing starts any more.</summary>
    bool IsEventEnded { get; }

    /// <summary>Pop-ups of others may open by themselves on the game's screen.</summary>
    bool CanShowHostedAutoPopup { get; }

    bool ShouldHideIconImmediately { get; }

    bool TryToUpdatedData(MiniGameLiveOpData liveOpData);

    /// <summary>Shows the event; false when there is nothing to play.</summary>
    Task<bool> Initialize(MiniGameLiveOpData liveOpData, BindableProperty<TimeSpan> timeLeft);

    void Deinitialize();

    void PrepareForEndEvent() { }

    /// <summary>Also takes back one that still waits for its place.</summary>
    void HideIcon(MiniGameLiveOpData liveOpData);

    /// <summary>Null before the event is initialised.</summary>
    MiniGamePopupViewData? GetViewData();

    Task HandlePopupClose();

    /// <summary>Pays all that the player has earned and not taken.</summary>
    /// <returns>False when what the player is owed can't be read: the next start tries again.</returns>
    Task<bool> HandleEndEvent(MiniGameLiveOpData liveOpData);
}

/// <summary>What a game sees of the event's stages.</summary>
public interface IMiniGameProgressionController
{
    /// <summary>The current one, from 0; after the last one, their number.</summary>
    int StageIndex { get; }

    /// <summary>The stages that are done and whose rewards wait.</summary>
    int UnclaimedRewards { get; }

    /// <summary>The same stages, counted from 1.</summary>
    List<int> UnclaimedStageIndexes { get; }

    /// <summary>Completes one stage at most; what is beyond its goal is lost.</summary>
    void AddPoints(int points);
}

/// <summary>The stages of an event and their rewards.</summary>
public interface IMiniGameStagesController : IMiniGameProgressionController
{
    bool IsCompletedAllStages { get; }

    void Initialize(MiniGameLiveOpData liveOpData, MiniGameLiveOpDataModel dataModel);

    /// <summary>Lets the game add its share to the reports of claims.</summary>
    void SetRewardAnalytics(Action<Dictionary<string, object?>>? addAnalytics);

    void Deinitialize();

    MiniGameStagesViewData GetStagesViewData();

    /// <summary>What waits to be claimed, by the rewards' ids.</summary>
    Dictionary<string, UnclaimedRewardsDataModel> GetPendingRewards();

    /// <summary>Pays all that waits; ends when the player has taken it.</summary>
    Task CollectPendingRewards();
}

/// <summary>What the player can spend in an event.</summary>
public interface IMiniGameCurrencyController
{
    int CurrencyAmount { get; }

    /// <summary>The part of it that the lobby has still to show arriving.</summary>
    int CurrencyQueue { get; }

    string? CurrencyType { get; }

    /// <summary>Null when the event keeps the balance itself.</summary>
    string? DynamicCurrencyName { get; }

    /// <param name="shouldShowTutorial">Whether the event has a tutorial, seen or not.</param>
    void Initialize(
        MiniGameLiveOpData liveOpData, IMiniGameAnalyticsController miniGameAnalyticsController, MiniGameLiveOpDataModel miniGameLiveOpDataModel, bool shouldShowTutorial);

    void Deinitialize();

    /// <summary>The caller has checked that there is enough.</summary>
    void UseCurrency(int useAmount);

    bool TryUseCurrency(int useAmount);

    void AddCurrency(int amount);
}

/// <summary>Opens the event's pop-up when its triggers, its badge or the backend ask for it.</summary>
public interface IMiniGameTriggerController
{
    void Initialize(MiniGameLiveOpData liveOpData, IMiniGameCurrencyController currencyController);

    void Deinitialize();
}

public interface IMiniGameTutorialController
{
    /// <summary>Whether the event has a tutorial, seen or not.</summary>
    bool ShouldShowTutorial { get; }

    bool IsFtueSeen();

    void Initialize(MiniGameLiveOpData liveOpData);

    void ShowTutorial();

    void Deinitialize();
}

/// <summary>The downloaded looks of an event. What is missing is logged and gives null.</summary>
public interface IMiniGameLiveOpAssetController
{
    IReadOnlyList<IAsset> Assets { get; }

    IReadOnlyDictionary<string, IAsset> AssetsDictionary { get; }

    bool TryGetAsset(string name, [NotNullWhen(true)] out IAsset? asset);

    /// <summary>Null also when it is open already.</summary>
    Task<IPopupView?> ShowPopup<T>(string key, T viewData, CancellationToken token = default);

    Task<IconView?> ShowIcon(IIconData viewData);

    Task HideIcon(string id);

    void UpdateAsset(IReadOnlyList<LiveOpThemeAssetData> assets);

    /// <summary>All of them, or none.</summary>
    Task<IReadOnlyDictionary<string, T>?> LoadAssets<T>(IReadOnlyCollection<string>? keys) where T : class;

    void ReleaseItems<T>(IEnumerable<T>? assets) where T : class;

    bool IsPopupOpen(string key);

    /// <summary>The canvases of its bundle "ftue" by their keys; none when the bundle or one of them is missing.</summary>
    IReadOnlyDictionary<string, IAsset>? GetTutorialAsset(List<string> assetKeys);
}

/// <summary>Reports what happens in one event.</summary>
public interface IMiniGameAnalyticsController
{
    void Initialize(MiniGameLiveOpData liveOpData, IMiniGameStagesController stagesController, IMiniGameStrategy miniGameStrategy);

    void Deinitialize();

    /// <summary>Adds the event's and the game's share to the named report.</summary>
    void AddMiniGameSpecificAnalytics(Dictionary<string, object?> dictionary, string eventName);
}

/// <summary>Lets the icon of an event that follows another one wait until that one's has gone.</summary>
public interface IMiniGameIconTransitionCoordinator
{
    void RecordHideTask(MiniGameLiveOpData liveOpData, Task hideTask);

    Task WaitForPendingHideAsync(MiniGameLiveOpData liveOpData);
}
