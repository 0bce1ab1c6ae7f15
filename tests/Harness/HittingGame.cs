/*
 * Puts a tiny but playable mini-game event into a test game. Prepare binds this kind, writes the
 * theme bundle and lists a calendar entry that points to it; CreateStrategy then supplies a Game,
 * and BuildPopup the pop-up. The button calls PopupView.Hit, which sends HitSignal with the event
 * id, and Game.OnHit pays a hammer, stores the count and adds points. A signal for a completed
 * stage comes back to the pop-up, which moves its stage list on.
 */
using System.IO.Compression;
using System.Text.Json.Nodes;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Currencies;
using Oravine.Game.Events.MiniGames.Stages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Harness;

/// <summary>The smallest mini-game: a button that takes a hammer and gives a point.</summary>
public sealed class HittingGame : IMiniGameKind
{
    /// <summary>
    /// Made of the calendar key and the day that List sets, so the three have to change together.
    /// </summary>
    public const string Event = "hitting-20270201";
    public const string Icon = "Mini-game icon";
    public const string Popup = "Hitting game";

    private readonly List<Game> _played = [];

    public string SubType => MiniGameConst.PickingGameSubtype;

    /// <summary>As a cave does, whose finished view stays to be looked at.</summary>
    public bool StaysActive { get; init; }

    /// <summary>Whether the game understands its own definition.</summary>
    public bool IsReadable { get; set; } = true;

    /// <summary>The instances that the events have made, the newest last.</summary>
    public int Made => _played.Count;

    /// <summary>
    /// Meant for an edit callback that changes currency or stages; it throws if a part of the path
    /// is absent.
    /// </summary>
    public static JsonObject Settings(JsonObject entry) => entry["data"]!["config"]!["generalSettings"]!.AsObject();

    /// <summary>A day in the event, for a player who can see it.</summary>
    public TestGame Begin(Action<JsonObject>? edit = null)
    {
        var game = new TestGame();
        Prepare(game, edit);
        return game;
    }

    /// <summary>The same for a game that has not started yet.</summary>
    public void Prepare(TestGame game, Action<JsonObject>? edit = null)
    {
        // Assigned, not added: a binder set on the game earlier is replaced, while one added
        // afterwards with += stays.
        game.Bind = bind => bind.Instance<IMiniGameKind>(this);
        List(game, Theme(game), edit);
    }

    /// <summary>Lists the event for whatever game it is edited to.</summary>
    public static void List(TestGame game, string theme, Action<JsonObject>? edit)
    {
        (game.Level, game.Date) = (34, new(2027, 2, 1, 12, 0, 0));
        game.Backend.Edit("calendar", calendar => calendar["events"]!["hitting"] = Entry(theme, edit));
    }

    public IMiniGameStrategy CreateStrategy(Container container, MiniGameParts parts)
    {
        // Both settings are copied into the new game, so a later change of IsReadable reaches only
        // strategies made after it.
        var game = new Game(parts, container.Resolve<IMiniGamesBalanceData>()) { ShouldStayActiveAfterCompletion = StaysActive, IsReadable = IsReadable };
        _played.Add(game);
        return game;
    }

    public IMiniGameRewardsController CreateRewardsController(Container container, MiniGameLiveOpData data, IMiniGameStrategy strategy) => new NoRewards();

    public IMiniGameCurrencyController CreateCurrencyController(Container container) => container.Create<MiniGameCurrencyController>();

    private static JsonNode Entry(string theme, Action<JsonObject>? edit)
    {
        // The two dollar signs make double braces the holes for values, so the JSON keeps its
        // single ones. The first stage needs 2 points at 1 a hit, while the event starts the
        // player with 1 hammer, so finishing it takes at least one more.
        var entry = JsonNode.Parse($$"""
            {
              "type": "mini_game", "fromLevel": 34, "keptDays": 2, "runs": [{ "day": 1, "days": 2 }],
              "data": {
                "eventSubType": "gem_hunt",
                "theme": { "id": "t", "clientAssets": [{ "name": "popup", "url": "{{theme}}" }, { "name": "icon", "url": "{{theme}}" }] },
                "config": {
                  "generalSettings": {
                    "initialCurrency": 1, "currencyType": "hammer", "currencyPerLevel": [{ "from": 1, "regularLevel": 3, "hardLevel": 3, "superHardLevel": 3 }],
                    "stages": [{ "index": 0, "goal": 2, "rewards": [{{Coins(10)}}] }, { "index": 1, "goal": 1, "rewards": [{{Coins(20)}}] }, { "index": 2, "goal": 1, "rewards": [{{Coins(30)}}] }]
                  },
                  "miniGameConfig": { "pointsPerHit": 1 }
                }
              }
            }
            """)!.AsObject();
        edit?.Invoke(entry);
        return entry;
    }

    private static string Coins(int amount) => $$"""{ "type": "basic", "rewardType": 0, "subType": 4, "amount": {{amount}} }""";

    /// <summary>Writes a bundle with the small game's pop-up, a plain icon and more files, and gives its address.</summary>
    public static string Theme(TestGame game, params (string File, string Content)[] more)
    {
        Templates.Register("Tests/Hitting", BuildPopup);
        Directory.CreateDirectory(game.DataFolder);
        var file = Path.Combine(game.DataFolder, "hitting.bundle");
        // Update mode opens the file or creates it, so a second call for the same folder adds to
        // the bundle. The changes are written when the archive is disposed on return.
        using var archive = ZipFile.Open(file, ZipArchiveMode.Update);
        // The caller's files come first and a name already there is skipped, so a "popup.look"
        // given in more wins over the default. Without the check a zip could hold two entries of
        // one name.
        foreach (var (name, content) in more.Concat([("popup.look", """{ "template": "Tests/Hitting" }"""), ("icon.look", """{ "template": "MiniGames/Icon" }""")]))
        {
            if (archive.GetEntry(name) != null)
                continue;
            using var entry = new StreamWriter(archive.CreateEntry(name).Open());
            entry.Write(content);
        }

        return new Uri(file).AbsoluteUri;
    }

    private static SceneObject BuildPopup()
    {
        var stages = MiniGameStageList.Make();
        var view = new PopupView(stages);
        var hit = new BigButton("Hit", view.Hit) { Name = "Hit", Dock = Side.Bottom };
        return new Slot(Popup) { Inset = default, Content = [new Panel("Hitting", view.Close) { Size = new(1000, 900), Content = [stages.Owner, hit] }, view] };
    }

    public sealed class HitSignal : IdentitySignal<string>;

    private sealed class PopupView(MiniGameStageViewController stages) : PopupViewBase, IPopupDataInitializable<MiniGamePopupViewData>
    {
        private string _eventId = "";

        public void Initialize(MiniGamePopupViewData data)
        {
            (_eventId, data.PopupName) = (data.Id, "hitting_popup");
            stages.Initialize(data);
            // Keyed by the event id, so another event's stages do not move this list.
            Subscriptions.Of(this).On(SignalBus.Get<MiniGameStageCompletedSignal>(), data.Id, stage => stages.CompleteStage(stage.StageIndex, stage.HasCompletedAllStages).Forget());
        }

        public void Hit() => SignalBus.Get<HitSignal>().Invoke(_eventId);
    }

    private sealed class Game(MiniGameParts parts, IMiniGamesBalanceData balance) : IMiniGameStrategy
    {
        private readonly Subscriptions _subscriptions = new();
        private int _pointsPerHit;
        private int _hits;

        public bool ShouldStayActiveAfterCompletion { get; init; }

        public bool IsReadable { get; init; }

        /// <summary>
        /// Restores the hits from the saved state, where text that is no number counts as 0, and
        /// reads the points per hit. It gives false when the game is set unreadable or pointsPerHit
        /// is absent, zero or negative.
        /// </summary>
        public bool TryInitializeData(JToken? config, MiniGameLiveOpDataModel miniGameState)
        {
            // Clearing first keeps a repeated call from listening twice, which would make one
            // press try to pay and count two hits.
            _subscriptions.Clear();
            _subscriptions.On(SignalBus.Get<HitSignal>(), parts.EventId, OnHit);
            _hits = int.TryParse(miniGameState.MiniGameState, out var hits) ? hits : 0;
            return IsReadable && (_pointsPerHit = (int?)config?["pointsPerHit"] ?? 0) > 0;
        }

        public void Deinitialize() => _subscriptions.Clear();

        public MiniGameBaseViewData GetViewData() => new();

        public IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GetCollectableRewardsData() => new Dictionary<string, UnclaimedRewardsDataModel>();

        public IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GeUnclaimedRewardsData() => GetCollectableRewardsData();

        public Task<bool> TryPreloadAssets() => Task.FromResult(true);

        public void AddMiniGameAnalytics(Dictionary<string, object?> miniGameData, string eventName) => miniGameData["hits"] = _hits;

        private void OnHit()
        {
            // The hammer is paid first; without one the press changes nothing.
            if (!parts.CurrencyController.TryUseCurrency(1))
                return;
            // The count is raised and saved as plain text, 2 becoming "3", which TryInitializeData
            // parses on the next load. It is saved before the points are added, so whatever they
            // set off finds the new count.
            balance.SetMiniGameState(parts.EventId, $"{++_hits}");
            parts.ProgressionController.AddPoints(_pointsPerHit);
        }
    }

    /// <summary>
    /// Its methods do nothing, so the coins listed in Entry are not paid out through this
    /// controller.
    /// </summary>
    private sealed class NoRewards : IMiniGameRewardsController
    {
        public Task ClaimRewards() => Task.CompletedTask;

        public Task ClaimUnclaimedRewards() => Task.CompletedTask;

        public void ClaimImmediateRewards(GenericRewardsData? rewards, string id) { }

        public void Deinitialize() { }
    }
}
