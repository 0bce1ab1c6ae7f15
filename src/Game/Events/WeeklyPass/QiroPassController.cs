/*
 * Sets up the weekly pass and answers whether it runs, is bought or takes cups, and what its main
 * screen shows. The constructor builds the info handlers, the displayer and the schedule updater;
 * Begin then starts the updater and publishes the first state. Later the updater's
 * OnScheduleChange event brings new weeks. Some answers use the state published last
 * (GetLastInfo), others ask the handler (GetInfo), so a change to the data should end in
 * SaveAndUpdateState to keep them in step. Dispose ends the updater's work.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League;
using Oravine.Game.LiveOps.Schedules;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>
/// The weekly pass: an event that needs no calendar, but makes its weeks from the configuration and the clock. It keeps
/// the configuration with which the game has started; a running week has one of its own.
/// </summary>
public sealed partial class QiroPassController : IQiroPassController, IDisposable
{
    /// <summary>
    /// The key of the toggle behind IsOnlyPremium, which counts as off when it is not set.
    /// </summary>
    public const string OnlyPremiumToggle = "only_premium_qiro_pass";

    private const int UpdateMilliseconds = 2000;
    private const int NoFrame = 0;
    private const int PassFrame = 1;

    private readonly ISaveLoadData<QiroPassDataModel> _data;
    /// <summary>
    /// Used for the schedule, for the activeness check and for weeks still to be made. A running
    /// week must be read through OldQiroPassConfigDataModel instead, or its progress would be
    /// measured against other steps.
    /// </summary>
    private readonly QiroPassConfigDataModel _updatedQiroPassConfigDataModel;
    private readonly IActiveness _activeness;
    private readonly IDataSave _dataSave;
    private readonly IQiroPassNotificationController _qiroPassNotificationController;
    private readonly PremiumPassRepository _premiumPassRepository;
    private readonly PremiumPassPurchaseService _premium;
    private readonly QiroPassStatSender _stats;
    private readonly ITimeProvider _time;
    private readonly IConfigDefaultsService _toggles;
    private readonly IPerksService _perks;
    /// <summary>
    /// Lazy services are made at first use, not when the constructor stores them. This one can
    /// still be needed during construction, when Begin puts the frame of a purchased pass on again.
    /// </summary>
    private readonly Lazy<IPlayerCredentialsService> _playerCredentialsService;
    private readonly Lazy<LifeSystemManager> _lives;
    private readonly Lazy<IQiroMasterLeaderboards> _leaderboards;
    private readonly Lazy<LiveEventAnalyticsService> _analytics;
    private readonly Container _services;

    public QiroPassController(
        Container services, ISaveLoadData<QiroPassDataModel> data, ISaveLoadData<QiroPassConfigDataModel> config, IReadOnlyPlayerProgress player,
        ITimeProvider time, IConfigDefaultsService toggles, IQiroPassNotificationController notifications, PremiumPassRepository premiumPassRepository,
        PremiumPassPurchaseService premium, QiroPassStatSender stats, WeeklyPassParameters parameters, IPerksService perks, Lazy<IPlayerCredentialsService> credentials,
        Lazy<LifeSystemManager> lives, Lazy<IQiroMasterLeaderboards> leaderboards, Lazy<LiveEventAnalyticsService> analytics)
    {
        (_services, _data, _time, _toggles, _qiroPassNotificationController) = (services, data, time, toggles, notifications);
        (_premiumPassRepository, _premium, _stats, _perks) = (premiumPassRepository, premium, stats, perks);
        (_playerCredentialsService, _lives, _leaderboards, _analytics) = (credentials, lives, leaderboards, analytics);

        // The stored model is read here only for the schedules that the updater goes on from;
        // later access goes through Data.
        var (current, stored) = (config.Load(), data.Load());
        _updatedQiroPassConfigDataModel = current;
        _activeness = new QiroPassActiveness(current, player, data);
        _dataSave = new QiroPassDataSave(data, time);
        QiroPassStateInfoHandler = new(data, current, new(), _activeness, time);
        QiroPassStepProgressInfoHandler = new(data, new(), _activeness, time);
        // Needs the publisher of the state handler, so it must be built after it.
        QiroPassDisplayerHandler = services.Create<QiroPassDisplayerHandler>(current, _dataSave, QiroPassStateInfoHandler.QiroPassStateInfoPublisher);
        // The scheduler gets the duration in minutes: 168 hours become 10080.
        ScheduleUpdater = new(
            stored.schedule, stored.nextSchedule, new WeeklyScheduler(current.startedDays, current.durationInHours * 60), UpdateMilliseconds, autoUpdate: true);
        // Subscribed before Begin, so that a change raised while the updater is initialized is not
        // missed. The info handlers that OnScheduleChange uses already exist by now.
        ScheduleUpdater.OnScheduleChange += OnScheduleChange;
        Begin();
        // Handed out last, once the first state is published.
        parameters.Pass = this;
    }

    public WeeklyScheduleUpdater ScheduleUpdater { get; }

    public QiroPassDisplayerHandler QiroPassDisplayerHandler { get; }

    public QiroPassStateInfoHandler QiroPassStateInfoHandler { get; }

    public QiroPassStepProgressInfoHandler QiroPassStepProgressInfoHandler { get; }

    /// <summary>
    /// Read anew at each call, because GenerateEvent replaces the object; a reference kept across
    /// that call would still show the old week.
    /// </summary>
    public QiroPassWeeklyUserHistory QiroPassWeeklyUserHistory => Data.qiroPassWeeklyUserHistory;

    /// <summary>The rules of the running week.</summary>
    public QiroPassConfigDataModel OldQiroPassConfigDataModel => QiroPassWeeklyUserHistory.qiroPassConfigDataModel;

    /// <summary>The pass is only sold together with its premium tier, and all its steps count as unlocked.</summary>
    public bool IsOnlyPremium => _toggles.GetToggle(OnlyPremiumToggle, false);

    bool IQiroPassLives.IsPurchasedAndLive => IsPurchasedAndLive();

    int? IQiroPassLives.PremiumLifeCount => _premiumPassRepository.GivenLifeCount;

    int? IQiroPassLives.PremiumRefillSeconds => _premiumPassRepository.GivenRefillSeconds;

    /// <summary>Whether there is a week that a purchase can unlock. One that nobody has joined may pass unplayed, and the payment with it.</summary>
    public bool CanBeActivated => IsActive() && QiroPassWeeklyUserHistory is { isJoined: true, isCompleted: false };

    /// <summary>
    /// Methods change the loaded model in place and then call Save without passing it on, so they
    /// rely on Load giving the same object each time.
    /// </summary>
    private QiroPassDataModel Data => _data.Load();

    /// <summary>
    /// Schedules are compared in Los Angeles time, so a local or UTC time must not be mixed in.
    /// </summary>
    private DateTime Now => _time.LosAngeles;

    /// <summary>
    /// Does not mean that time is left: a joined week stays live after its window until Complete,
    /// so it can be live and collectable at once.
    /// </summary>
    private bool IsWeekLive => QiroPassWeeklyUserHistory.IsLive(Now);

    /// <summary>
    /// Unsubscribes before stopping the updater, so that no late schedule change can start a week
    /// on a pass that is being taken down.
    /// </summary>
    public void Dispose()
    {
        ScheduleUpdater.OnScheduleChange -= OnScheduleChange;
        ScheduleUpdater.Stop();
        QiroPassDisplayerHandler.Dispose();
    }

    public bool IsActive() => _activeness.IsActive(Now);

    /// <summary>
    /// A week that was bought still gives false while the pass is not active.
    /// </summary>
    public bool IsPurchased() => QiroPassWeeklyUserHistory.isPurchased && IsActive();

    public bool IsPurchasedAndLive() => IsPurchased() && IsWeekLive;

    /// <summary>
    /// There is something to sell in two cases: the pass is not bought, or it is bought but an
    /// enabled premium tier is not. In both, the state must be Active or UnlockedNewStep, which
    /// leaves out a week that only waits to be collected.
    /// </summary>
    public bool IsEligibleForPurchase() =>
        QiroPassStateInfoHandler.GetInfo().qiroPassState is QiroPassState.Active or QiroPassState.UnlockedNewStep
        && (!IsPurchased() || (IsPremiumPassEnabled() && !IsPremiumPassPurchased()));

    /// <summary>
    /// Besides a live and joined week, this needs a bank that has not collected all it can hold.
    /// </summary>
    public bool IsAvailableToClaimCups() =>
        IsActive() && GetLastInfo().qiroPassState != QiroPassState.NotActive && IsWeekLive && Data.IsAvailableToClaimCups();

    /// <summary>The player's loyalty tickets pay for the pass.</summary>
    public bool IsAvailableToUseForFreePremium() =>
        Data.qiroPassLoyaltyPromotionSystem.IsAvailableToUseForFreePremium()
        && (!IsPremiumPassEnabled() || _premium.GetPremiumPassPurchaseState() == PremiumPassPurchaseState.NotPurchased);

    public bool IsPremiumPassEnabled() => _premiumPassRepository.IsPremiumPassEnable();

    public bool IsPremiumPassPurchased() => _premiumPassRepository.IsPremiumPassPurchased();

    /// <summary>As it was published last.</summary>
    public QiroPassStateInfo GetLastInfo() => QiroPassStateInfoHandler.QiroPassStateInfoPublisher.GetLastInfo();

    /// <summary>
    /// Only reads: the pop-up gets the seen and the current progress side by side, and
    /// ShowedQiroPassUserHistory must be called to make them equal. Steps and bank come from the
    /// week's own configuration.
    /// </summary>
    public QiroPassScreenInfo GetQiroPassMainScreenInfo()
    {
        var week = QiroPassWeeklyUserHistory;
        return new(
            week.schedule.endDateTime, week.isPurchased, new(week.qiroPassUserHistory), new(week.lastShownQiroPassUserHistory),
            OldQiroPassConfigDataModel.qiroPassSteps, OldQiroPassConfigDataModel.qiroPassBank, Data.qiroPassLoyaltyPromotionSystem,
            QiroPassStateInfoHandler.GetInfo().qiroPassState);
    }

    public List<int> GetAllUnClaimedStepIndexes() => QiroPassWeeklyUserHistory.qiroPassUserHistory.GetAllUnClaimedStepIndexes(IsOnlyPremium);

    /// <summary>
    /// Join stores the id. Before that, when it is null or empty, one is generated for this answer
    /// and not kept.
    /// </summary>
    public string GetStoredQiroPassId() => Data.qiroPassEventId is { Length: > 0 } id ? id : _premiumPassRepository.GenerateEventId();

    public string GetConfigurationId() => _premiumPassRepository.GetPremiumPassConfigId();

    /// <summary>
    /// Takes the id from the repository, not the one stored by Join, and counts the steps of the
    /// running week.
    /// </summary>
    public OnlineSpecialEvent CreateOnlineSpecialEventStat(string action, string creativeTheme) => new(
        "qiro_pass", _premiumPassRepository.GenerateEventId(), action, OldQiroPassConfigDataModel.qiroPassSteps.Count,
        _premiumPassRepository.GetQiroPassStartDateTime(), _premiumPassRepository.GetQiroPassEndDateTime(), creativeTheme, "");

    public void UpdateInfo() => QiroPassStateInfoHandler.UpdateInfo();

    public void SubscribeOnInfoChanged(Action<QiroPassStateInfo> action) => QiroPassStateInfoHandler.QiroPassStateInfoPublisher.OnInfoChanged += action;

    /// <summary>
    /// Needs the same method or delegate that was subscribed; a newly written lambda does not match
    /// and leaves the old one attached.
    /// </summary>
    public void UnsubscribeOnInfoChanged(Action<QiroPassStateInfo> action) => QiroPassStateInfoHandler.QiroPassStateInfoPublisher.OnInfoChanged -= action;

    private void Begin()
    {
        // With a configuration that cannot make a week, the updater is not initialized, but the
        // stored week is still published below.
        if (_updatedQiroPassConfigDataModel.IsPlayable())
            ScheduleUpdater.Initialize(Now);
        UpdateInfo();
        QiroPassStepProgressInfoHandler.UpdateInfo();
        // Fetches when the premium data is uninitialized or has no steps. A null model matches
        // neither pattern and fetches nothing.
        if (_premiumPassRepository.GetPremiumPassDataModel() is { isInitialized: false } or { premiumPassConfigSteps.Count: 0 })
            _premiumPassRepository.FetchConfigData();
        RestorePurchasedPassFrame();
    }

    /// <summary>
    /// Only puts a frame on, the premium one if that tier is bought; taking it off is left to
    /// TakeFrameOff when a week ends or begins.
    /// </summary>
    private void RestorePurchasedPassFrame()
    {
        if (IsPurchasedAndLive())
            WearFrame(IsPremiumPassPurchased() ? PremiumPassRepository.PremiumFrame : PassFrame);
    }

    private void WearFrame(int frame)
    {
        // Skips the call when the frame is already worn, so repeated restoring sets nothing again.
        if (_playerCredentialsService.Value.GetPlayerFrameIndex() != frame)
            _playerCredentialsService.Value.SetPlayerFrameIndex(frame);
    }

    /// <summary>
    /// Publishing belongs to each save, because GetLastInfo would otherwise go on answering with
    /// the state from before the change. Step progress is not published here; callers that alter it
    /// call its handler themselves.
    /// </summary>
    private void SaveAndUpdateState()
    {
        _dataSave.Save();
        UpdateInfo();
    }
}
