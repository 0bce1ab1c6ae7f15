using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.MiniGames.Reports;
using Oravine.Game.Events.MiniGames.Scripted.Data;
using Oravine.Game.Events.MiniGames.Scripted.Objects;
using Oravine.Game.Events.MiniGames.Scripted.Releases;
using Oravine.Game.Events.MiniGames.Scripted.Rewards;
using Oravine.Game.Events.MiniGames.Scripted.Runtime;
using Oravine.Game.Events.MiniGames.Scripted.Views;
using Oravine.Game.Events.MiniGames.Tutorials;

namespace Oravine.Game.Events.MiniGames.Scripted.Host;

/// <summary>
/// The one object through which a running script and the game reach each other. It answers the script's calls, knows its
/// views by their ids, and sends it events and updates. The first failure ends its work; the event goes on without it.
/// </summary>
public sealed partial class DynamicMiniGameHostBridge : IScriptHost, IDisposable
{
    private const int MaxPayloadLength = 0x80000;
    private const int MaxDepth = 64;

    private readonly IMiniGameCurrencyController _currency;
    private readonly IMiniGameStagesController _stages;
    private readonly IMiniGameLiveOpAssetController _assets;
    private readonly DynamicMiniGameDataMap _data;
    private readonly ITimeProvider _time;
    private readonly ILogger _logger;
    private readonly IVibrationManager _vibration;
    private readonly DynamicMiniGameOffers _offers;
    private readonly DynamicMiniGameMeshBudget _meshBudget = new();
    private readonly Subscriptions _subscriptions = new();
    private readonly Dictionary<string, DynamicMiniGameBehaviour> _views = [];
    private readonly List<string> _updates = [];
    private readonly List<string> _updateSnapshot = [];
    private MiniGameLiveOpData _event;
    private Action<string, string, string>? _dispatch;
    private Action<string, float>? _updateDispatch;
    private int? _tutorialPriority;
    private int _nextView;

    public DynamicMiniGameHostBridge(
        MiniGameLiveOpData data, IMiniGameCurrencyController currency, IMiniGameStagesController stages, IMiniGameLiveOpAssetController assets,
        DynamicMiniGameDataMap state, ITimeProvider time, Container instantiator, ILogger logger, IObjectPool objectPool, IVibrationManager vibration)
    {
        (_event, _currency, _stages, _assets, _data, _time) = (data, currency, stages, assets, state, time);
        (_logger, _vibration, _offers) = (logger, vibration, new(logger));
        Prefabs = new(this, assets, instantiator, objectPool);
        _subscriptions.On(SignalBus.Get<DynamicCurrencyInventoryUpdatedSignal>(), OnCurrencyChanged)
            .On(SignalBus.Get<MiniGameStageCompletedSignal>(), EventId, payload => Dispatch("", "stageCompleted", payload))
            .On(SignalBus.Get<MiniGameShowTutorialSignal>(), EventId, OnTutorialRequested);
    }

    /// <summary>The script has set the icon's marks: whether it asks for attention, and how many rewards wait.</summary>
    public event Action<bool, int>? BadgeChanged;

    public DynamicMiniGameServices? Services { get; set; }

    public IPlayerState? PlayerState { get; set; }

    public IDynamicMiniGameTutorialPresenter? TutorialPresenter { get; set; }

    public IDynamicMiniGameStorePresenter? CoinStore { get; set; }

    /// <summary>Takes reports of failures where there are no <see cref="Services"/>.</summary>
    public IMiniGameAnalyticsService? FailureSender { get; set; }

    public DynamicMiniGameConfig? Definition { get; set; }

    public DynamicMiniGamePurchaseService? StorePurchases { get; set; }

    public DynamicMiniGameAssets Prefabs { get; }

    /// <summary>What all the event's script meshes take together.</summary>
    public DynamicMiniGameMeshResources MeshResources { get; } = new();

    public bool BadgeAttention { get; private set; }

    public int BadgeRewards { get; private set; }

    /// <summary>The first failure of the script; null while all is well.</summary>
    public string? Failure { get; private set; }

    public bool HasFailed => Failure != null;

    public bool IsDisposed { get; private set; }

    /// <summary>The event's time has run out.</summary>
    public bool IsExpired => _time.ServerTimeInMilliseconds >= _event.EndDate;

    public double RemainingTimeSeconds => Math.Max(0, (_event.EndDate - _time.ServerTimeInMilliseconds) / 1000.0);

    public string EventId => _event.EventId;

    public string? AnalyticsPageName => Services?.Analytics?.PageName ?? MiniGameUtils.GetAnalyticsSubtype(_event);

    /// <summary>Reads the arguments of an operation.</summary>
    public static JObject ParseArguments(string? payload)
    {
        if (payload?.Length > MaxPayloadLength)
            throw new ArgumentException("Bridge payload is too large.");
        return StrictJson.ReadObject(payload ?? "{}", MaxDepth, "Unexpected trailing bridge payload.");
    }

    public void UpdateEventData(MiniGameLiveOpData data) => _event = data;

    public void SetDispatch(Action<string, string, string> dispatch) => _dispatch = dispatch;

    public void SetUpdateDispatch(Action<string, float> update) => _updateDispatch = update;

    public void ClearDispatch()
    {
        (_dispatch, _updateDispatch) = (null, null);
        _updates.Clear();
    }

    /// <summary>Sends an event to the script. What goes wrong there is the script's failure, never the caller's.</summary>
    /// <param name="id">The view's; empty for the game itself.</param>
    public void Dispatch(string id, string name, object? payload)
    {
        if (IsDisposed || HasFailed || _dispatch == null)
            return;
        try
        {
            _dispatch(id, name, JsonConvert.SerializeObject(payload));
        }
        catch (Exception e)
        {
            ReportError(ScriptRuntime.Describe(e));
        }
    }

    /// <summary>Runs the updates that the script has asked for. Whoever calls reports what they throw.</summary>
    public void UpdateScripts(float deltaSeconds)
    {
        if (IsDisposed || HasFailed || IsExpired || _updates.Count == 0)
            return;
        _updateSnapshot.Clear();
        _updateSnapshot.AddRange(_updates);
        foreach (var id in _updateSnapshot)
        {
            if (IsDisposed || HasFailed)
                return;
            if (id.Length == 0 || _views.GetValueOrDefault(id) is { IsDetached: false, IsLive: true } view && view.Exists())
                _updateDispatch?.Invoke(id, deltaSeconds);
        }
    }

    /// <summary>Gives a view its id. No id is given twice.</summary>
    public string Attach(DynamicMiniGameBehaviour view)
    {
        EnsureAlive();
        var id = (++_nextView).ToString(CultureInfo.InvariantCulture);
        _views[id] = view;
        return id;
    }

    public void Detach(string id)
    {
        ReleaseBulkForView(id);
        _views.Remove(id);
        _updates.Remove(id);
    }

    public DynamicMiniGameBehaviour GetView(string? id) =>
        id != null && _views.GetValueOrDefault(id) is { IsDetached: false } view && view.Exists()
            ? view
            : throw new OperationCanceledException("DynamicMiniGame view is no longer alive.");

    public void CloseViews()
    {
        foreach (var view in _views.Values.ToList().Where(view => view.Exists()))
        {
            view.RequestClose();
            view.Detach();
        }
    }

    public void ReportError(string? error)
    {
        if (IsDisposed || HasFailed)
            return;
        Failure = error ?? "";
        _logger.Error($"DynamicMiniGame script failed. event={EventId}, error={error}", MiniGameUtils.LogTag);
        var isTimeout = new[] { "budget", "timeout", "timed out" }.Any(word => Failure.Contains(word, StringComparison.OrdinalIgnoreCase));
        var reason = isTimeout ? "js_timeout" : "script_failure";
        try
        {
            if (Services != null)
            {
                Services.ReportFailure(reason, "script_execution", error);
                return;
            }

            FailureSender?.SendEvent(DynamicMiniGameServices.FailureEventName, DynamicMiniGameServices.FailurePayload(
                _event, _time, Definition?.Type, (string?)Definition?.VerifiedManifest?["releaseId"], reason, "script_execution", error));
        }
        catch (Exception e)
        {
            _logger.Warning($"DynamicMiniGame failure analytics could not be sent: {e.Message}", MiniGameUtils.LogTag);
        }
    }

    /// <summary>The event's pop-up has opened.</summary>
    public void BeginAnalyticsVisit(string? page, string? source) => Services?.Analytics?.BeginVisit(page, source);

    public void EndAnalyticsVisit() => Services?.Analytics?.EndVisit();

    /// <summary>An asset of the event's theme, or one inside a bundle of it.</summary>
    public IAsset ResolvePresentationAsset(string? key, string? bundleAsset)
    {
        if (string.IsNullOrWhiteSpace(key))
            throw new ArgumentException("Presentation asset key is required.");
        if (string.IsNullOrEmpty(bundleAsset))
            return _assets.TryGetAsset(key, out var asset) ? asset : throw new ArgumentException("Presentation asset must be declared in the event theme.");
        return _assets.TryGetAsset(bundleAsset, out var bundle) && bundle is RemoteAsset remote
            ? new RemoteAsset(remote.BundleKey, key)
            : throw new ArgumentException("Presentation dependency needs a declared remote bundle asset.");
    }

    public void ChargeMeshWork(int bytes)
    {
        EnsureAlive();
        EnsurePlaying();
        _meshBudget.Consume(Stage.Clock.Frame, bytes);
    }

    public void EnsureAlive()
    {
        if (IsDisposed || HasFailed)
            throw new InvalidOperationException("DynamicMiniGame event is unavailable.");
    }

    /// <summary>What spends, buys or earns ends with the event; rewards can still be taken.</summary>
    public void EnsurePlaying()
    {
        if (IsExpired)
            throw new InvalidOperationException("DynamicMiniGame event has ended.");
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        try
        {
            CloseViews();
            Dispatch("", "destroy", null);
        }
        finally
        {
            IsDisposed = true;
            ClearDispatch();
            _subscriptions.Dispose();
            Prefabs.Dispose();
            _views.Clear();
        }
    }

    private void OnCurrencyChanged(DynamicInventoryUpdatedPayload payload)
    {
        if (payload.CurrencyName == _currency.DynamicCurrencyName)
            Dispatch("", "currencyChanged", _currency.CurrencyAmount);
    }

    private void OnTutorialRequested(int priority)
    {
        Services?.Analytics?.TutorialRequested();
        _tutorialPriority = priority;
        Dispatch("", "tutorialRequested", new { priority });
    }
}
