/*
 * Answers script operations that finish within the call, with JSON arguments in and JSON text out.
 * The public Call sends analytics to CallAnalytics and answers data.read itself; the private Call
 * picks a branch by name for the rest, and passes names it does not know to the view given in the
 * arguments. Operations that act on a running game call EnsurePlaying first. Faults in analytics
 * operations are logged and answered with null, while exceptions from other operations reach the
 * caller.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.MiniGames.Scripted.Releases;
using Oravine.Game.Events.MiniGames.Tutorials;
using Oravine.Game.Interface.Widgets.Effects;

namespace Oravine.Game.Events.MiniGames.Scripted.Host;

// The operations that are answered at once.
public sealed partial class DynamicMiniGameHostBridge
{
    /// <summary>
    /// Scripts may read keys that start with this, but the data operations refuse to write or
    /// remove them.
    /// </summary>
    private const string RuntimeKeys = "$runtime.";

    /// <summary>
    /// Indexes of stages whose claim signals are being sent. It stops a signal handler from
    /// claiming the same stage again from inside the first claim.
    /// </summary>
    private readonly HashSet<int> _claimingStages = [];

    public string Call(string? operation, string? payload)
    {
        EnsureAlive();
        var arguments = ParseArguments(payload);
        operation ??= "";
        // The dot matters: a name that merely begins with the same letters is not caught here and
        // goes on like any other operation.
        if (operation == "analytics" || operation.StartsWith("analytics.", StringComparison.Ordinal))
            return JsonConvert.SerializeObject(CallAnalytics(operation, arguments));
        var key = (string?)arguments["key"];
        // Stored text is already JSON and is pasted in: a stored {"a":1} gives
        // {"found":true,"value":{"a":1}}. Serializing it again would turn it into a quoted string.
        return operation switch
        {
            // Its value goes out as it is stored.
            "data.read" => _data.Read(key) is { } value ? $$"""{"found":true,"value":{{value}}}""" : """{"found":false}""",
            _ => JsonConvert.SerializeObject(Call(operation, key, arguments)),
        };
    }

    /// <summary>
    /// Gives the plain result that the public Call serializes; a null result reaches the script as
    /// the text null.
    /// </summary>
    private object? Call(string operation, string? key, JObject arguments)
    {
        switch (operation)
        {
            case "runtime.info":
                return new { sdkApi = 1, runtimeAbi = 1, capabilities = DynamicMiniGameCompatibility.Capabilities };
            case "runtime.ready":
                // Keeps the manifest's schema with the player's data. It writes directly, without
                // the key check that script writes pass; without a schema nothing is written.
                if (Definition?.VerifiedManifest?["stateSchema"] is { } schema)
                    _data.Write(DynamicMiniGameCompatibility.StateSchemaKey, schema.ToString(Formatting.None));
                return null;
            case "event.info":
                return new
                {
                    id = EventId, endTime = _event.EndDate, now = _time.ServerTimeInMilliseconds, generalSettings = _event.Config?.GeneralSettings,
                    type = Definition?.Type, parameters = Definition?.Parameters ?? [],
                };
            case "log":
                _logger.Info($"DynamicMiniGame event={EventId}: {(string?)arguments["message"]}", MiniGameUtils.LogTag);
                return null;
            case "haptics.play":
                PlayHaptics((string?)arguments["preset"]);
                return null;

            case "data.has":
                return _data.Has(key);
            case "data.write":
                // A missing value and an explicit null are both stored as the text null, so the
                // key exists afterwards.
                _data.Write(ValidateScriptDataKey(key), arguments["value"]?.ToString(Formatting.None) ?? "null");
                return null;
            case "data.remove":
                _data.Remove(ValidateScriptDataKey(key));
                return null;
            case "data.batch":
                WriteBatch(arguments["writes"] as JObject, arguments["removals"] as JArray);
                return null;

            case "progress.info":
                return new { index = _stages.StageIndex, completed = _stages.IsCompletedAllStages, stages = _stages.GetStagesViewData().Stages };
            case "progress.add":
                EnsurePlaying();
                AddProgress(PositiveInteger(arguments["amount"]));
                return null;
            case "progress.claim":
                return ClaimStage(arguments);

            case "currency.balance":
                return _currency.CurrencyAmount;
            case "currency.spend":
                EnsurePlaying();
                return Spend(PositiveInteger(arguments["amount"]));
            case "currency.collect":
                SignalBus.Get<MiniGameCurrencyCollectionSignal>().Invoke(EventId, new(_currency.CurrencyQueue));
                return null;
            case "currency.unavailable":
                EnsurePlaying();
                TellOutOfCurrency(arguments["properties"]);
                return null;

            case "rewards.info":
                return RequireServices().RewardInfo(key);
            case "rewards.register":
                // Without an instance name the key serves as one, here and in rewards.collect, so
                // both must leave it out or give the same name.
                return RequireServices().Register(key, (string?)arguments["instance"] ?? key, arguments["analytics"] as JObject);
            case "rewards.collect":
                return RequireServices().Collect(key, (string?)arguments["instance"] ?? key, (bool?)arguments["immediate"] ?? false);
            case "rewards.claimed":
                return RequireServices().IsClaimed((string?)arguments["instance"]);
            case "rewards.present":
                PresentRewards(key, arguments);
                return null;

            case "badge.set":
                SetBadge((bool?)arguments["attention"] ?? false, (int?)arguments["rewards"] ?? 0);
                return null;

            case "tutorial.info":
                // Requested as long as a priority is set; tutorial.complete clears it.
                return new { requested = _tutorialPriority != null, priority = _tutorialPriority };
            case "tutorial.step":
                Services?.Analytics?.TutorialStep(key);
                SignalBus.Get<MiniGameTutorialStepImpression>().Invoke(EventId, key ?? "");
                return null;
            case "tutorial.complete":
                Services?.Analytics?.TutorialComplete();
                // Cleared before the signal, so a handler that asks for tutorial.info already sees
                // no request.
                _tutorialPriority = null;
                SignalBus.Get<MiniGameTutorialSeenSignal>().Invoke(EventId);
                return null;
            case "tutorial.hide":
                GetView((string?)arguments["view"]).HideTutorial();
                return null;

            case "updates.subscribe":
                // A missing view becomes the empty name, which Subscribe accepts as a subscription
                // without a view.
                Subscribe((string?)arguments["view"] ?? "", (bool)Required(arguments, "enabled"));
                return null;

            case "offers.info":
                EnsurePlaying();
                // The script's coins and rewards are passed with the quote; offers.purchase passes
                // on the key alone.
                return _offers.Quote(key, arguments["coins"], arguments["rewards"], PlayerState);
            case "offers.purchase":
                EnsurePlaying();
                return _offers.Purchase(key, PlayerState, Services);
            case "iapOffers.info":
                EnsurePlaying();
                var sku = (string?)arguments["sku"];
                // Without a store the offer is described as unavailable and without a price, so a
                // script can ask safely for display; iapOffers.purchase throws in that case.
                return StorePurchases?.ProductInfo(sku) ?? new JObject { ["sku"] = sku, ["price"] = null, ["available"] = false };

            case "view.batch":
                CallBatch(arguments);
                return null;
            case "bulk.bind":
                return BindBulk(arguments);
            case "bulk.release":
                ReleaseBulk((int)Required(arguments, "handle"), (string?)arguments["view"]);
                return null;

            default:
                // What is not a host operation belongs to a view, which gets the whole argument
                // object.
                return GetView((string?)arguments["view"]).Call(operation, arguments);
        }
    }

    /// <summary>An argument that must be there. The conversion of what is missing would read as a default.</summary>
    internal static JToken Required(JObject arguments, string name) => arguments[name] is { Type: not JTokenType.Null } value
        ? value
        : throw new ArgumentException($"Can not convert null to the value of '{name}'.");

    /// <summary>
    /// For operations that cannot work without the reward services. Reports use Services with a
    /// null check instead, and are left out when it is missing.
    /// </summary>
    private Rewards.DynamicMiniGameServices RequireServices() => Services ?? throw new InvalidOperationException("Rewards are unavailable.");

    /// <summary>
    /// The token must be a JSON integer: 5 passes, while 5.0 and "5" are refused. 2147483647 is the
    /// largest amount, and the test on long keeps 2147483648 from overflowing the cast.
    /// </summary>
    private static int PositiveInteger(JToken? amount) => amount is { Type: JTokenType.Integer } && (long)amount is >= 1 and <= int.MaxValue
        ? (int)amount
        : throw new ArgumentException("Amount must be a positive integer.");

    /// <summary>
    /// Gives the key back unchanged if it may be written. A null key passes and is left to the data
    /// store.
    /// </summary>
    private static string? ValidateScriptDataKey(string? key) => key?.StartsWith(RuntimeKeys, StringComparison.Ordinal) == true
        ? throw new ArgumentException("Runtime state metadata is read-only.")
        : key;

    private void WriteBatch(JObject? writes, JArray? removals)
    {
        // All names are checked before anything is applied, so one forbidden removal also stops
        // the writes.
        foreach (var key in (writes?.Properties().Select(property => property.Name) ?? []).Concat(removals?.Select(removed => (string?)removed) ?? []))
            ValidateScriptDataKey(key);
        _data.Apply(writes, removals);
    }

    private void PlayHaptics(string? preset)
    {
        EnsurePlaying();
        // The preset is resolved to an action first, so an unknown name throws before the device
        // is asked for anything.
        Action<IVibrationManager> play = preset switch
        {
            "selection" => vibration => vibration.VibrateSelection(),
            "light" => vibration => vibration.VibrateLight(),
            "medium" => vibration => vibration.VibrateIntermediate(),
            "success" => vibration => vibration.VibrateSuccess(),
            "failure" => vibration => vibration.VibrateFailure(),
            _ => throw new ArgumentException("Unknown haptic preset."),
        };
        play(_vibration);
    }

    private void AddProgress(int points)
    {
        if (_stages.IsCompletedAllStages)
            throw new InvalidOperationException("All stages are complete.");
        _stages.AddPoints(points);
    }

    /// <summary>
    /// Gives true when both claim signals have been sent, and false when the stage is unknown,
    /// incomplete, claimed already or just being claimed.
    /// </summary>
    private bool ClaimStage(JObject arguments)
    {
        // Expiry is measured in server time, so the device clock has no say; the exact moment of
        // expiration already counts as expired.
        if (_time.ServerTimeInMilliseconds >= _event.RewardsExpiration)
            throw new InvalidOperationException("Rewards have expired.");
        var index = (int)Required(arguments, "index");
        var stage = _stages.GetStagesViewData().Stages.Find(stage => stage.Index == index);
        // The index is added last, so a stage that cannot be claimed leaves no mark behind.
        if (stage is not { IsCompleted: true, IsClaimed: false } || !_claimingStages.Add(index))
            return false;
        try
        {
            // The click comes first and the end of the animation directly after it, since nothing
            // is played between them here.
            SignalBus.Get<MiniGameStageClaimClickedSignal>().Invoke(EventId, new(stage.Rewards, index, null));
            SignalBus.Get<MiniGameStageClaimAnimationFinished>().Invoke(EventId, stage.Rewards?.Rewards ?? []);
            return true;
        }
        finally
        {
            // Also when a handler throws, or the stage could not be claimed again.
            _claimingStages.Remove(index);
        }
    }

    private bool Spend(int amount)
    {
        var analytics = Services?.Analytics;
        var isSpent = false;
        // Reported before the currency is taken, and taken back if that fails or throws: a refused
        // spend of 5 reports 5 and then -5, which adds up to 0.
        analytics?.Spent(amount);
        try
        {
            return isSpent = _currency.TryUseCurrency(amount);
        }
        finally
        {
            if (!isSpent)
                analytics?.Spent(-amount);
        }
    }

    private void TellOutOfCurrency(JToken? properties)
    {
        // With analytics the report goes through CallAnalytics, where a fault is logged and
        // swallowed. Without it the signal carries the properties, and a failed conversion throws
        // to the caller.
        if (Services?.Analytics != null)
            CallAnalytics("analytics", new() { ["name"] = MiniGameConst.MiniGameOutOfEnergy, ["properties"] = properties ?? new JObject() });
        else
            SignalBus.Get<MiniGameOutOfCurrency>().Invoke(EventId, properties?.ToObject<MiniGameEngineAnalyticsPayload>() ?? new());
    }

    private void PresentRewards(string? key, JObject arguments)
    {
        var view = GetView((string?)arguments["view"]);
        // The source decides where the rewards come from: a catalog key, or the last stage in the
        // list. With no stages the result is null.
        var rewards = (string?)arguments["source"] switch
        {
            "catalog" => RequireServices().RewardData((string?)arguments["rewardKey"]),
            "finalStage" => _stages.GetStagesViewData().Stages.LastOrDefault()?.Rewards,
            _ => throw new ArgumentException("Unknown reward presentation source."),
        };
        var holder = view.GetBinding<RewardsHolderViewBase>(key);
        // Missing rewards are shown as an empty set, so the holder does not keep those it showed
        // before.
        holder.SetRewards(rewards ?? new GenericRewardsData([]), new(MiniGameConst.DynamicMiniGameSubtype, EventId, 0));
        holder.Get<InheritedParticleOpacity>()?.Refresh();
    }

    private void SetBadge(bool attention, int rewards)
    {
        // Checked before anything is stored, so a negative count leaves the badge as it was.
        if (rewards < 0)
            throw new ArgumentException("Badge reward count cannot be negative.");
        (BadgeAttention, BadgeRewards) = (attention, rewards);
        Services?.Analytics?.Badge(attention, rewards);
        // Raised after the properties are set, so handlers that read them see the new state.
        BadgeChanged?.Invoke(attention, rewards);
    }

    private void Subscribe(string view, bool enabled)
    {
        // GetView is called for its check alone, when unsubscribing too. The empty name stands for
        // no view and skips it.
        if (view.Length > 0)
            GetView(view);
        // A name is kept at most once, so subscribing twice still needs just one unsubscribe.
        if (!enabled)
            _updates.Remove(view);
        else if (!_updates.Contains(view))
            _updates.Add(view);
    }

    private void CallBatch(JObject arguments)
    {
        var view = GetView((string?)arguments["view"]);
        // A missing list is refused, an empty one is allowed and does nothing.
        if (arguments["commands"] is not JArray { Count: <= 1024 } commands)
            throw new ArgumentException("Invalid view batch.");
        // The commands run in order on the one view named by the batch, so host operations cannot
        // be batched. If one throws, the rest are dropped and the earlier ones stay done.
        foreach (var command in commands)
            view.Call((string?)((JObject)command)["operation"], (JObject)command);
    }

    // Reports must never stop a game: what is wrong with one is logged.
    private object? CallAnalytics(string operation, JObject arguments)
    {
        // Without services, reports are dropped silently and answered with null.
        if (Services == null)
            return null;
        try
        {
            if (operation == "analytics")
            {
                // A plain event goes through Services.Track, and so does not need the Analytics
                // object that the other operations require below.
                Services.Track((string?)arguments["name"], AnalyticsObject(arguments, "properties"), AnalyticsObject(arguments, "options"));
                return true;
            }

            // This throws inside the try, so a missing object ends as a warning and null like any
            // other fault here.
            var analytics = Services.Analytics ?? throw new InvalidOperationException("Analytics are unavailable.");
            var name = (string?)arguments["name"] ?? "";
            switch (operation)
            {
                case "analytics.context.set":
                    analytics.SetContext(name, AnalyticsObject(arguments, "properties"));
                    return true;
                case "analytics.context.clear":
                    analytics.ClearContext(name);
                    return true;
                case "analytics.scope.begin":
                    // The answer is what BeginScope returns; analytics.scope.end expects an
                    // integer id.
                    return analytics.BeginScope(name, AnalyticsObject(arguments, "properties"), AnalyticsObject(arguments, "options"));
                case "analytics.scope.end":
                    analytics.EndScope((int)Required(arguments, "id"));
                    return true;
                case "analytics.configure":
                    analytics.Configure(AnalyticsObject(arguments, "configuration"));
                    return true;
                case "analytics.describe":
                    return analytics.Describe();
                default:
                    throw new ArgumentException("Unknown analytics operation.");
            }
        }
        catch (Exception e)
        {
            _logger.Warning($"DynamicMiniGame analytics rejected {operation}: {e.Message}", MiniGameUtils.LogTag);
            return null;
        }
    }

    /// <summary>
    /// A missing argument counts as an empty object. An explicit JSON null is a token of its own
    /// and is refused like a number or a string.
    /// </summary>
    private static JObject AnalyticsObject(JObject arguments, string name) => arguments[name] switch
    {
        null => [],
        JObject given => given,
        _ => throw new ArgumentException($"Analytics {name} must be an object."),
    };
}
