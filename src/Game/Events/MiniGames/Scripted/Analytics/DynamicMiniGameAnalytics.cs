/*
 * Merges facts of the host with values from a script into flat dictionaries of report fields.
 * Configure declares contexts and events and must come before SetContext, which accepts declared
 * contexts only; scopes add properties for one event name while they are open. Build, Enrich and
 * Capture all go through Compose, which selects the contexts, layers the values and filters them
 * by the rules. Methods that change state validate first, so a refused call leaves the earlier
 * state in place.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.MiniGames.Scripted.Releases;
using Oravine.Game.Events.MiniGames.Scripted.Rewards;

namespace Oravine.Game.Events.MiniGames.Scripted.Analytics;

/// <summary>
/// Composes the reports of a scripted game. The script declares events and contexts of its own, and the host adds what
/// it knows itself; a script can neither forge those facts nor break the form of the game's own reports.
/// </summary>
public sealed partial class DynamicMiniGameAnalytics(
    MiniGameLiveOpData data, DynamicMiniGameConfig config, IMiniGameCurrencyController currency, IMiniGameStagesController stages, IMiniGamesBalanceData balance,
    DynamicMiniGameServices services, ITimeProvider time)
{
    public const int MaxPayloadLength = 32768;
    public const int MaxFields = 128;

    /// <summary>
    /// The progress fields that the script has declared as its own; Compose then leaves out the
    /// host's values for them.
    /// </summary>
    private readonly HashSet<string> _gameProgressFields = [];
    private readonly Dictionary<string, JObject> _contexts = [];
    private readonly List<Scope> _scopes = [];
    /// <summary>
    /// Replaced by UpdateData, so event facts must be read from here and not from the constructor's
    /// parameter.
    /// </summary>
    private MiniGameLiveOpData _event = data;
    private JObject? _rewardContext;
    private JObject _declarations = [];
    private JObject _events = [];
    private int _nextScope;
    private int _schema = 1;

    private sealed record Scope(int Id, string Event, JObject Properties, JObject Options, Dictionary<string, JObject> Contexts);

    /// <summary>The event's main page, as reports name it.</summary>
    public string? PageName => _event.Analytics?.GetValueOrDefault("page_name") as string ?? MiniGameUtils.GetAnalyticsSubtype(_event);

    /// <summary>
    /// Zero without a configuration, which makes every stage index invalid.
    /// </summary>
    private int StageCount => _event.Config?.GeneralSettings?.Stages?.Count ?? 0;

    public void UpdateData(MiniGameLiveOpData changed) => _event = changed;

    /// <summary>Declares the script's contexts and events anew.</summary>
    public void Configure(JObject configuration)
    {
        CheckSize(configuration);
        CheckKeys(configuration, "schemaVersion", "contexts", "events");
        var schema = configuration["schemaVersion"] is { } version ? IntegerIn(version, 1, int.MaxValue, "Invalid analytics schema version.") : 1;
        var (contexts, events) = (ObjectOrEmpty(configuration["contexts"]), ObjectOrEmpty(configuration["events"]));
        Check(contexts.Count <= 32 && events.Count <= MaxFields, "Too many analytics declarations.");

        // Shared by all contexts: they end up in one flat report, so a field name may belong to
        // only one of them.
        var declared = new HashSet<string>();
        foreach (var context in contexts.Properties())
        {
            ValidateName(context.Name);
            Check(!NativeFields.ContainsKey(context.Name), "Native analytics contexts are read-only.");
            foreach (var field in FieldNames(context.Value))
            {
                ValidateName(field);
                Check(!IsProtected(field) && declared.Add(field), $"Reserved or ambiguous analytics field: {field}");
            }
        }

        foreach (var entry in events.Properties())
        {
            ValidateName(entry.Name);
            // Checked against the new contexts, since the old ones are about to be replaced.
            ValidateOptions(ObjectOrEmpty(entry.Value), contexts);
        }

        (_schema, _declarations, _events) = (schema, (JObject)contexts.DeepClone(), (JObject)events.DeepClone());
        _gameProgressFields.Clear();
        _gameProgressFields.UnionWith(declared.Where(GameProgressFields.Contains));
        foreach (var (name, values) in _contexts.ToList())
        {
            // Cached values survive only if their context is still declared with every field they
            // hold. A stored "moves" goes, with its whole context, when the new declaration lists
            // only "score".
            if (_declarations[name] is not { } fields || values.Properties().Any(value => !FieldNames(fields).Contains(value.Name)))
                _contexts.Remove(name);
        }
    }

    public JObject Describe() => new()
    {
        ["native"] = JObject.FromObject(NativeFields),
        ["contexts"] = _declarations.DeepClone(),
        ["automatic"] = new JArray("liveOp", "runtime"),
        ["defaults"] = new JArray(DefaultContexts),
        ["schemaVersion"] = _schema,
    };

    public void SetContext(string name, JObject properties)
    {
        var fields = FieldNames(Declared(name));
        ValidateProperties(properties);
        Check(properties.Properties().All(property => fields.Contains(property.Name)), "Undeclared analytics context field.");
        // The old values of this context are left out of the sum because they are being replaced.
        // With 20000 characters in the others, 12000 new ones fit and 13000 do not.
        Check(
            _contexts.Where(context => context.Key != name).Sum(context => Compact(context.Value).Length) + Compact(properties).Length <= MaxPayloadLength,
            "Analytics context cache is too large.");
        // Stores a new copy instead of changing the old object, on which open scopes rely for
        // their snapshots.
        _contexts[name] = (JObject)properties.DeepClone();
    }

    public void ClearContext(string name)
    {
        // Called for its exception: clearing an undeclared context is an error, while clearing a
        // declared but unset one does nothing.
        Declared(name);
        _contexts.Remove(name);
    }

    /// <summary>Until it ends, the properties go into every event of that name.</summary>
    public int BeginScope(string name, JObject properties, JObject options)
    {
        ValidateName(name);
        ValidateProperties(properties);
        ValidateOptions(options, _declarations);
        Check(_scopes.Count < 16, "Too many nested analytics scopes.");
        // The scope keeps the contexts as they are now. Copying the dictionary alone is enough,
        // because SetContext replaces its entries and does not alter them.
        _scopes.Add(new(++_nextScope, name, (JObject)properties.DeepClone(), (JObject)options.DeepClone(), new(_contexts)));
        return _nextScope;
    }

    public void EndScope(int id)
    {
        // Only the innermost scope can be closed: with 1 and 2 open, ending 1 throws until 2 has
        // ended. With none open, any id throws.
        Check(_scopes is [.., var last] && last.Id == id, "Analytics scopes must close in order.");
        _scopes.RemoveAt(_scopes.Count - 1);
    }

    /// <summary>An event of the script's own.</summary>
    public Dictionary<string, object?> Build(string name, JObject properties, JObject? options)
    {
        ValidateName(name);
        ValidateProperties(properties);
        options ??= [];
        ValidateOptions(options, _declarations);
        Check(!IsEconomy(name), "Economy events are emitted by native currency and reward operations.");
        var built = new Dictionary<string, object?>();
        Compose(built, name, properties, options, automatic: false);
        // Measured again on the result, as the host's facts and the cached contexts add to
        // properties that fitted on their own.
        CheckSize(JObject.FromObject(built));
        return built;
    }

    /// <summary>Adds the contexts to an event that the host itself sends. On a failure it stays as it was.</summary>
    public void Enrich(Dictionary<string, object?> target, string name)
    {
        // All that can be refused happens on a copy; the target is emptied and refilled only after
        // the size check.
        var enriched = new Dictionary<string, object?>(target);
        Compose(enriched, name, [], [], automatic: true);
        CheckSize(JObject.FromObject(enriched));
        target.Clear();
        foreach (var (key, value) in enriched)
            target[key] = value;
    }

    /// <summary>What is to be remembered of the moment in which something was earned or bought; nothing when that fails.</summary>
    public Dictionary<string, object?> Capture(string name, JObject? options, bool includeNative)
    {
        try
        {
            options ??= [];
            ValidateOptions(options, _declarations);
            var captured = new Dictionary<string, object?>();
            Compose(captured, name, [], options, automatic: true);
            foreach (var key in captured.Keys.ToList())
            {
                // Economy and transaction fields belong to the later event and must not be carried
                // over. Without native facts, IsRewardContextField narrows the rest to names that
                // tell the reward's origin.
                if (EconomyFields.Contains(key) || TransactionFields.Contains(key) || !includeNative && !IsRewardContextField(key))
                    captured.Remove(key);
            }

            CheckSize(JObject.FromObject(captured));
            return captured;
        }
        catch (Exception e) when (e is ArgumentException or InvalidOperationException or JsonException or FormatException or OverflowException)
        {
            // Bad options or odd values cost only the extra context, not the purchase or reward
            // being recorded.
            return [];
        }
    }

    /// <summary>Everything that is earned inside the grant is reported with this context.</summary>
    public void WithRewardContext(JObject context, Action grant)
    {
        // The earlier context is kept and put back even after an exception, so grants can be
        // nested. The grant must do its earning before it returns, as the context is gone
        // afterwards.
        var previous = _rewardContext;
        _rewardContext = context;
        try
        {
            grant();
        }
        finally
        {
            _rewardContext = previous;
        }
    }

    /// <summary>
    /// A null name is refused like an undeclared one, since no context can have an empty name.
    /// </summary>
    private JToken Declared(string name) => _declarations[name ?? ""] ?? throw new ArgumentException($"Undeclared JS analytics context: {name}");

    /// <summary>
    /// Fills the target in layers, and a later write wins unless its filter holds it back: script
    /// values, selected native facts, currency, event facts, then runtime facts. The order is what
    /// keeps a script from replacing the host's values. Automatic means that the host has begun the
    /// event or will use the result, so fields already present mostly stay.
    /// </summary>
    private void Compose(Dictionary<string, object?> target, string name, JObject properties, JObject options, bool automatic)
    {
        // The innermost open scope of that name counts; outer ones of the same name add nothing.
        var scope = _scopes.FindLast(open => open.Event == name);
        var declared = _events[name] as JObject;
        var isEconomy = IsEconomy(name);
        // Removes values already in the target for fields that the game declares itself, so the
        // host's number cannot pass for the game's.
        foreach (var key in _gameProgressFields)
            target.Remove(key);

        var (native, script) = (new Dictionary<string, object?>(), new Dictionary<string, object?>());
        // The first include found is taken whole, not merged with the others. An empty list
        // therefore selects nothing instead of the defaults.
        foreach (var selected in options["include"] ?? scope?.Options["include"] ?? declared?["include"] ?? new JArray(DefaultContexts))
        {
            var selection = selected as JObject ?? new JObject { ["context"] = selected };
            var context = (string)selection["context"]!;
            // Such events bring their own reward facts, which those of a selected stage must not
            // mix with.
            if (automatic && context == "rewards" && (isEconomy || target.ContainsKey("reward_items")))
                continue;
            var fields = selection["fields"]?.Select(field => (string?)field).ToHashSet();
            // No field list leaves the set null, and comparing with false lets everything through
            // then. Script contexts come from the scope's snapshot when one is open, so later
            // changes do not show in it.
            if (NativeFields.ContainsKey(context))
                Write(native, ReadNative(context, selection).Where(field => fields?.Contains(field.Key) != false));
            else if ((scope?.Contexts ?? _contexts).GetValueOrDefault(context) is { } values)
                Write(script, Scalars(values).Where(field => fields?.Contains(field.Key) != false));
        }

        // Runs from weakest to strongest: a "mode" in the declaration gives way to one in the
        // scope, and that to one in the call itself.
        foreach (var source in new[] { declared?["properties"], scope?.Options["properties"], scope?.Properties, options["properties"], properties })
            Write(script, Scalars(source as JObject));

        // Besides the protected names, fields that the event's own analytics define are closed to
        // the script, except page_name.
        Write(target, script.Where(field =>
            !IsProtected(field.Key) && !((isEconomy || name == "in_app_purchase_client") && TransactionFields.Contains(field.Key)) &&
            !(isEconomy && EconomyFields.Contains(field.Key)) && (field.Key == "page_name" || _event.Analytics?.ContainsKey(field.Key) != true)));
        // A page name already set stays. In automatic events so do all fields already present,
        // except the inventory, which is brought up to date.
        Write(target, native.Where(field =>
            !(field.Key == "page_name" && target.ContainsKey(field.Key)) && !_gameProgressFields.Contains(field.Key) &&
            !(automatic && target.ContainsKey(field.Key) && field.Key != "mini_game_inventory") && !(isEconomy && EconomyFields.Contains(field.Key))));
        if (automatic)
            Write(target, ReadNative("currency", []));
        // Event facts go over the script's values, but in economy events they only fill gaps,
        // because names such as type mean something else there.
        Write(target, ReadNative("liveOp", []).Where(field =>
            !(field.Key == "page_name" && target.ContainsKey(field.Key)) && !(isEconomy && (EconomyFields.Contains(field.Key) || target.ContainsKey(field.Key)))));
        Write(target, ReadNative("runtime", []));

        // The source describes the visit's page, so it is added only when the report is about that
        // same page.
        if (_page != null && target.GetValueOrDefault("page_name") as string == _page && !target.ContainsKey("impression_source"))
            target["impression_source"] = _source;
        // The call goes before the scope and the scope before the declaration. Stage 2 becomes
        // mission 3, replacing any mission written above.
        if ((options["rewardStage"] ?? scope?.Options["rewardStage"] ?? declared?["rewardStage"]) is { } stage)
            target["reward_mission"] = (int)stage + 1;
        if (name != MiniGameConst.EarnedEventName)
            return;
        // Comes after the other layers so that the context of the running grant wins over them.
        Write(target, Scalars(_rewardContext).Where(field => IsRewardContextField(field.Key)));
        target["sub_type"] = null;
    }

    private static void Write(Dictionary<string, object?> target, IEnumerable<KeyValuePair<string, object?>> fields)
    {
        // The list is made first, so filters that look into the target see it as it was before
        // this write.
        foreach (var (key, value) in fields.ToList())
            target[key] = value;
    }

    /// <summary>
    /// Plain values are unwrapped, while arrays and objects become compact JSON text, which keeps
    /// reports flat: [1, 2] is sent as the text "[1,2]". Null gives no fields.
    /// </summary>
    private static IEnumerable<KeyValuePair<string, object?>> Scalars(JObject? values) =>
        (values?.Properties() ?? []).Select(property => KeyValuePair.Create(property.Name, property.Value is JValue scalar ? scalar.Value : Compact(property.Value)));

    private static string Compact(JToken token) => token.ToString(Formatting.None);
}
