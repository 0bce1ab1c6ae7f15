using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Home.Lobby;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning.Revamp;
using Oravine.Game.Puzzle.Model.Signals;
using Screen = Oravine.Game.Interface.Screens.Screen;

namespace Oravine.Harness;

/// <summary>
/// Plays by what can be seen: taps away what stands in front, follows lessons, takes what is free and buys nothing. Levels are
/// ended by a short cut. It fails when there is nothing left to press, as a player would.
/// </summary>
public sealed class ValleyPlayer(TestGame game, int seed = 1)
{
    public const double UsualFrame = 1.0 / 12;
    private const double LookEvery = 0.25;
    private const int Patience = 120;
    private const int Hope = 6;
    private const string ChestOpening = "ChestOpening";
    private const int LooksAtPack = 16;

    /// <summary>How the names of those pop-ups end that have paid something.</summary>
    public const string Paid = " (paid)";

    /// <summary>How the names of lessons begin among those of pop-ups.</summary>
    public const string Lesson = "Lesson";

    // What is pressed first where there is a choice, the best first.
    private static readonly string[] Wanted =
    [
        "LEGAL_ACCEPT", "LEAGUE_JOIN", "LEAGUE_ENTER", "SAVE", "home", "Home", "CONTINUE", "TapToContinue", "CLAIM", "Claim",
        "Claim all", "Claim free", "Claim stage", "Claim prize", "GEM_REWARD_COLLECT", "Join", "Great",
        "TUTORIAL_GOT_IT", "Got it", "OK", "Continue", "Hurry", "Leave won day", "GIVE_UP", "GIVE_UP_CONFIRM", "PlayLevel", "Close", "Leave", "TAB_HOME",
    ];

    // These cost something, show an advert or lead away.
    private static readonly string[] Shunned =
    [
        "Watch", "TapToContinueRewardedAds", "Activate", "PLAY_ON", "REFILL", "Skip wait", "Shorten wait", "PLATFORM_BUY", "Coins", "Player id",
        "LEGAL_WELCOME", "Account", "Share", "QiroMasterEnterPopup/Close",
    ];

    // Whoever presses these takes or closes something, and asks for nothing new.
    private static readonly string[] Farewells =
    [
        "Close", "CONTINUE", "TapToContinue", "home", "Home", "OK", "GIVE_UP", "Great", "Shade", "TAB_HOME", "CLAIM", "Claim", "Claim all", "Claim rewards", "Claim free",
        "GEM_REWARD_COLLECT", "TUTORIAL_GOT_IT", "Got it", "Join",
    ];

    // What belongs to the way into a level.
    private static readonly string[] BeforeLevel = ["PreBooster", "BonusLevel", "NoLives", "OutOfLives", "Tooltip", Lesson];

    // Windows that lead from the lobby to another place, which opens above them. Its first lesson may stand before it.
    private static readonly string[] Ways = ["Way to the island", "Expedition curtain", "Expedition lesson", "Expedition controls"];

    // What is explained comes once the lobby takes taps, when the player may have opened something already.
    private static readonly string[] Lessons = [Lesson, "Album unlocked", "Starter packs"];

    private readonly Random _dice = new(seed);
    private readonly Dictionary<string, int> _presses = [];
    private readonly HashSet<SceneObject> _open = [];
    private readonly Queue<string> _story = [];
    private List<List<string>> _greetings = [[]];
    private int _pressed;
    private int _curiosity;
    private int _hopes;
    private int _looksAtPack;
    private string[] _favourites = [];
    private bool _hasAsked;
    private bool _isAnswered;
    private bool _wantsLevel;
    private bool _hasJoined;
    private bool _hasName;

    /// <summary>In seconds. The shorter, the truer are the times that are measured, and the longer it takes.</summary>
    public double Frame { get; set; } = UsualFrame;

    /// <summary>Called after each frame. What it throws ends the visit.</summary>
    public Action EachFrame { get; set; } = () => { };

    /// <summary>Whether a chest or pack is left to close by itself, if it does.</summary>
    public bool IsPatient { get; init; }

    /// <summary>Presses as soon as anything takes a press, and doesn't wait for what may still come.</summary>
    public bool IsHasty { get; init; }

    /// <summary>Windows that have opened over something for which the player had asked.</summary>
    public List<string> Intrusions { get; } = [];

    /// <summary>How often anything was pressed.</summary>
    public int Presses { get; private set; }

    /// <summary>What was pressed last.</summary>
    public string LastPress { get; private set; } = "";

    private bool IsInLevel =>
        game.IsRunning && UIContainer.Instance is { Curtain.BlocksInput: false } && game.IsInLevel && game.Get<GameStateManager>().LevelState == LevelState.InLevel;

    /// <summary>Presses what stands in front until the lobby rests with its play button free.</summary>
    /// <param name="endsInLevel">Whether a level that runs is good as well. Else it is won.</param>
    public void Settle(bool endsInLevel = false)
    {
        _presses.Clear();
        _open.Clear();
        _pressed = 0;
        for (var (quiet, idle) = (0, 0); quiet < (IsHasty ? 1 : 3);)
        {
            Pass(IsHasty ? UsualFrame : LookEvery);
            if (IsInLevel)
            {
                if (endsInLevel)
                    return;
                End(wins: true);
            }

            var all = HeadlessHost.Pressable();
            NotePopups();
            if (_open.Count == 0 && all.Any(IsPlayButton))
            {
                quiet++;
                continue;
            }

            quiet = 0;
            if (!_hasName && _open.Any(popup => popup.Name == EnterCredentialsPopUp.Name))
            {
                // The field has the focus.
                game.Type("Ada");
                _hasName = true;
                continue;
            }

            // What is sought may still be on its way.
            if (_curiosity > 0 && _favourites.Length > 0 && !all.Any(IsFavourite) && _hopes++ < Hope)
                continue;

            if (Choose(all) is { } best)
            {
                // The way home may come in last.
                if (NameOf(best) is "WinScreenHole/CONTINUE" or "QiroMasterWinScreen/CONTINUE" && _hopes++ < Hope)
                    continue;
                if (IsPatient && RootOf(best)?.Name == ChestOpening && _looksAtPack++ < LooksAtPack)
                    continue;
                (idle, _hopes) = (0, 0);
                Press(best);
            }
            else if (++idle > Patience)
            {
                throw Stuck("Nothing can be pressed");
            }

            if (_pressed > 2 * Patience)
                throw Stuck("The lobby doesn't come back");
        }
    }

    /// <summary>
    /// Settles until the lobby has shown all that it has to show. It takes presses while rewards fly, and what opens by itself comes
    /// after them.
    /// </summary>
    public void Rest()
    {
        for (var looks = 0; looks < Patience; looks++)
        {
            Settle();
            var queue = game.Get<IActionSequencerService>();
            if (!HeadlessHost.Pressable().All(IsPlayButton) && queue.ActiveSequenceKind == SequenceKind.Lobby && !queue.HasActionsInActiveSequence())
                return;
        }

        throw Stuck("The lobby doesn't give the input back");
    }

    /// <summary>Through the next level, and back to the lobby or on to the one after it, as the game leads.</summary>
    public void Play(bool wins = true)
    {
        EnterLevel();
        End(wins);
        Settle(endsInLevel: true);
    }

    /// <summary>Begins the next level, if none runs.</summary>
    public void EnterLevel()
    {
        // On the way an event may ask the player to join, which leads back to the lobby.
        for (var tries = 0; !IsInLevel; tries++)
        {
            if (tries > 20)
                throw Stuck("No level begins");
            if (HeadlessHost.Pressable().FirstOrDefault(IsPlayButton) is { } button)
                Press(button);
            Settle(endsInLevel: true);
        }
    }

    /// <summary>Presses whatever takes a press, without sense or aim and sometimes twice, and ends levels one way or the other.</summary>
    public void Wander(int presses)
    {
        for (var i = 0; i < presses; i++)
        {
            Pass(_dice.Next(3) == 0 ? UsualFrame : LookEvery * _dice.Next(1, 8));
            var all = HeadlessHost.Pressable();
            if (IsInLevel && _dice.Next(4) == 0)
                End(wins: _dice.Next(2) == 0);
            else if (all.Count > 0)
                Press(all[_dice.Next(all.Count)], isTwice: _dice.Next(6) == 0);
        }
    }

    /// <summary>The pop-ups that have opened in the lobby by themselves since the last call, one list for each return from a level.</summary>
    public List<List<string>> TakeGreetings()
    {
        var taken = _greetings;
        _greetings = [[]];
        return taken;
    }

    /// <summary>Opens something that stands in the lobby, tries what is free there, and comes back.</summary>
    /// <param name="curiosity">How many things are tried.</param>
    /// <param name="favourites">What is tried before all others, by the beginnings of the names; the best first.</param>
    public void Visit(string name, int curiosity, params string[] favourites)
    {
        if (HeadlessHost.Pressable().FirstOrDefault(target => target.Name == name) is not { } found)
            return;
        (_curiosity, _favourites, _hopes) = (curiosity, favourites, 0);
        Press(found);
        Settle();
        _curiosity = 0;
    }

    /// <summary>Opens something that stands in the lobby, and stays there. False when the way there has led back.</summary>
    public bool Enter(string name, Func<bool> isThere)
    {
        if (HeadlessHost.Pressable().FirstOrDefault(target => target.Name == name) is not { } found)
            return false;
        Press(found);
        for (var looks = 0; looks < Patience; looks++)
        {
            Pass(LookEvery);
            if (isThere())
                return true;

            // It may take a moment to come, and something to be read before.
            if (looks % Hope == Hope - 1 && Choose(HeadlessHost.Pressable()) is { } best)
                Press(best);
        }

        return false;
    }

    /// <summary>What can be visited in the lobby, by name.</summary>
    public static List<string> Sights() =>
        [.. HeadlessHost.Pressable().Select(target => target.Name).Where(name => name.StartsWith("Badge ") || name.EndsWith(" icon") || name.EndsWith(" badge")).Distinct()];

    public void Pass(double seconds)
    {
        for (var passed = 0.0; passed < seconds; passed += Frame)
        {
            game.Step(Frame);
            EachFrame();
        }
    }

    /// <summary>Adds a line to what is told of a visit that fails, and to the log.</summary>
    public void Note(string what)
    {
        Log.Info(what, "Player");
        _story.Enqueue(what);
        if (_story.Count > 40)
            _story.Dequeue();
    }

    private static string NameOf(Element target) => $"{RootOf(target)?.Name}/{target.Name}";

    private static IEnumerable<string> PlacesAt(Vector2 point)
    {
        var hits = new List<Element>();
        Pointer.RaycastAll(point, hits);
        for (SceneObject? place = hits.FirstOrDefault(); place != null; place = place.Parent)
            yield return place.Name;
    }

    private static IEnumerable<string> Sheets() =>
        from canvas in Stage.FindAll<Canvas>()
        where canvas is { Enabled: true, OverrideSorting: true } && (canvas.Get<PopupViewBase>() != null || canvas.Get<Screen>() is { IsShown: true })
        select $"{canvas.Owner.Name} {canvas.Layer} {canvas.Order} {((Element)canvas.Owner).Alpha:0.0}";

    private static SceneObject? RootOf(SceneObject? place)
    {
        while (place != null && place.Get<PopupViewBase>() == null && place.Get<Screen>() == null)
            place = place.Parent;
        return place;
    }

    private static bool IsPlayButton(Element target) => target.Name == "Play" && RootOf(target)?.Get<LobbyScreen>() != null;

    private void End(bool wins)
    {
        _hasJoined = false;
        if (game.Get<IPopupService>().PopupsContainer?.Children.FirstOrDefault(popup => popup is { IsActive: true, Name: ChestOpening }) != null)
            throw Stuck("A chest or pack opens over a level");

        // No real level is lost while a lesson holds it.
        wins |= game.Get<IActionSequencerService>().GetSnapshot().RunningAction != null;
        Pass(0.5);
        _greetings.Add([]);
        if (wins)
            SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        else
            SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        Pass(0.5);
    }

    private void NotePopups()
    {
        if (!game.IsRunning || UIContainer.Instance is not { } root)
            return;
        var now = (game.Get<IPopupService>().PopupsContainer?.Children ?? [])
            .Where(popup => popup.IsActive && popup.Get<PopupViewBase>() is not null and not WinScreenRevamp)
            .Concat(root.ScreenManager.Peek() is PopUp top ? [top.Owner] : [])
            .Concat(root.Owner.Children.Where(canvas => canvas.IsActive && canvas.Get<LobbyTutorialCanvas>() != null)).ToList();
        foreach (var popup in now.Where(popup => !_open.Contains(popup)))
        {
            _looksAtPack = 0;
            var title = popup.GetBelow<Headline>()?.Label.Shown;
            var name = popup.Get<LobbyTutorialCanvas>() != null ? $"{Lesson} {popup.Name}" : title == null ? popup.Name : $"{popup.Name} '{title}'";
            var opensByItself = !_hasAsked && !_hasJoined && game.Get<GameStateManager>().GameState == GameState.LOBBY;
            if (opensByItself)
                _greetings[^1].Add(name);
            Note($"{(opensByItself ? "There comes" : "There is")} {name}");
            if (Intrudes(name))
                Intrusions.Add($"{name} over {string.Join(", ", _open.Select(below => below.Name).Append(LastPress))}");
        }

        _isAnswered |= now.Exists(popup => !_open.Contains(popup));
        _wantsLevel &= game.Get<GameStateManager>().GameState == GameState.LOBBY;
        _open.Clear();
        _open.UnionWith(now);
    }

    /// <summary>
    /// Nothing else lies above or below the level's window, and nothing opens above another that was asked for. A press that comes in
    /// the same moment as a window leads nowhere.
    /// </summary>
    private bool Intrudes(string popup)
    {
        if (game.Get<IActionSequencerService>().ActiveSequenceKind != SequenceKind.Lobby || IsBubble(popup) || Lessons.Any(popup.StartsWith))
            return false;
        return _wantsLevel
            ? _open.Count > 0 && _open.Select(below => below.Name).Append(popup).Any(window => !BeforeLevel.Any(window.StartsWith) && !Ways.Contains(window))
            : _hasAsked && _isAnswered && _open.Any(below => !Ways.Contains(below.Name) && !IsBubble(below.Name));
    }

    private static bool IsBubble(string popup) => popup.StartsWith("Tooltip", StringComparison.Ordinal);

    private static bool IsShunned(Element target) =>
        Shunned.Contains(target.Name) || Shunned.Contains(NameOf(target)) || target.Name.StartsWith("Buy", StringComparison.Ordinal) || HasPrice(target);

    // The digits on the daily puzzle's button are its date.
    private static bool HasPrice(Element target) => target is Button { Spends: true, Name: not "Play day" } && target.GetBelow<Label>()?.Shown.Any(char.IsDigit) == true;

    private Element? Choose(IReadOnlyList<Element> all) => all
        .Where(target => !IsShunned(target))
        .OrderBy(target => IsFavourite(target) ? 0 : _presses.GetValueOrDefault(NameOf(target)) / 3)
        .ThenBy(RankOf)
        .ThenBy(target => _presses.GetValueOrDefault(NameOf(target)))
        .FirstOrDefault();

    private bool IsFavourite(Element target) => _curiosity > 0 && FavourOf(target) >= 0;

    private int FavourOf(Element target) => Array.FindIndex(_favourites, name => target.Name.StartsWith(name, StringComparison.Ordinal));

    private int RankOf(Element target)
    {
        if (IsFavourite(target))
            return FavourOf(target) - _favourites.Length;
        var rank = Array.IndexOf(Wanted, target.Name);
        if (rank >= 0)
            return rank < Array.IndexOf(Wanted, "Close") ? rank : 500 + rank;
        var isAside = target.Name is "Shade" or "Dim" || target.Name.StartsWith("TAB_") || RootOf(target)?.Get<PopupViewBase>() == null;
        return isAside ? 900 : _curiosity > 0 ? 100 + _dice.Next(100) : 700;
    }

    private void Press(Element target, bool isTwice = false)
    {
        var name = LastPress = NameOf(target);
        Presses++;
        _presses[name] = _presses.GetValueOrDefault(name) + 1;

        // A press can be lost to something that comes up in the same moment.
        if (++_pressed % 16 == 0)
            _presses.Clear();
        _curiosity--;
        _isAnswered = false;
        _wantsLevel = IsPlayButton(target) || _wantsLevel && target.Name == "PlayLevel";
        _hasJoined |= target.Name == "Join";
        _hasAsked = !Farewells.Contains(target.Name) && name != "Pass end/Continue" || target.Name != "Close" && name.StartsWith("Announcement/", StringComparison.Ordinal);
        if (target.Name == "Claim" && _greetings[^1].FindLastIndex(popup => popup.StartsWith($"{RootOf(target)?.Name} ", StringComparison.Ordinal)) is >= 0 and var paying)
            _greetings[^1][paying] += Paid;
        Note($"presses {name}{(isTwice ? " twice" : "")}");
        var center = target.WorldCorners.Center;
        var place = new Vector2(center.X, center.Y) + Display.Size / 2;
        game.PressAt(place);
        if (isTwice)
            game.PressAt(place);
    }

    private TimeoutException Stuck(string why)
    {
        var queue = game.IsRunning ? game.Get<IActionSequencerService>().GetSnapshot() : new();
        return new($"""
            {why}; '{(game.IsRunning && UIContainer.Instance != null ? game.TopScreen : "")}' is in front.
            A tap goes to '{string.Join('/', PlacesAt(Display.Size / 2))}'.
            There lie, with order and alpha, {string.Join(", ", Sheets())}.
            The queue '{queue.ActiveSequence}' {(queue.IsPaused ? "is held" : "is free")}, runs '{queue.RunningActionPath}' and has '{queue.PendingActions}' left.
            Before that:
            {string.Join('\n', _story)}
            """);
    }
}
