using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Levels.Recovery.Snapshots;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Tests.Puzzle.Rules;

/// <summary>
/// Levels that are broken off at any moment and played again from their journal. ORAVINE_REPLAYS sets how many boards are
/// played; each has a seed of its own.
/// </summary>
public sealed class ReplayTests
{
    private static readonly VedevIvuveConfiguration Configuration = VedevIvuveConfiguration.Load();

    private const string Blocked = "blocked";

    // Together these boards have every kind of blocker there is.
    private static readonly string[] Boards = [.. FindBoards(), Blocked];

    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(1, int.Parse(Environment.GetEnvironmentVariable("ORAVINE_REPLAYS") ?? "0", CultureInfo.InvariantCulture) is > 0 and var count ? count : 2 * Boards.Length)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void A_level_that_was_broken_off_goes_on_as_if_nothing_had_happened(int seed)
    {
        var name = Boards[seed % Boards.Length];
        var ticks = new Random(seed).Next(60, 150 * BoardClock.TicksPerSecond);

        // The first run goes on after the moment at which the second one begins.
        List<string> left, end;
        BoardJournal journal;
        using (var first = new Player(seed, hasSettings: true))
        {
            first.Start(Read(name), former: null);
            first.Play(ticks / 2);
            first.Think(minutes: seed % 4 * 3);
            first.Play(ticks / 2);
            first.Door.Look();
            journal = BoardJournalFile.Decode("a", BoardJournalFile.Encode("a", first.Door.Journal))!;
            first.Replay.Rest();
            left = first.Look();
            first.PlayToEnd(seed);
            end = first.Look();
        }

        using var second = new Player(seed, hasSettings: false);
        second.Start(Read(name), journal);
        Assert.True(second.Run.Container.Resolve<IVedevIvuveController>().IsContinued, $"{name} could not be repeated");
        AssertSame(left, second.Look(), name);
        second.PlayToEnd(seed);
        AssertSame(end, second.Look(), name);
    }

    [Fact]
    public void A_journal_that_does_not_fit_its_board_begins_it_anew_with_its_helpers()
    {
        BoardJournal journal;
        using (var first = new Player(1, hasSettings: true))
        {
            first.Start(Read(Boards[0]), former: null);
            first.Play(600);
            first.Door.Look();
            journal = first.Door.Journal;
        }
        journal.Entries[^1] = journal.Entries[^1] with { Value = journal.Entries[^1].Value + 1 };

        using var second = new Player(1, hasSettings: true);
        second.Start(Read(Boards[0]), journal);

        Assert.False(second.Run.Container.Resolve<IVedevIvuveController>().IsContinued);
        Assert.Equal(0, second.Run.State.CellsDestroyed.Value);
        Assert.NotEmpty(second.Run.State.World.GetEntitiesWithComponent<JokerComponent>());
        second.Play(60);
    }

    private static void AssertSame(List<string> expected, List<string> actual, string name)
    {
        for (var i = 0; i < Math.Min(expected.Count, actual.Count); i++)
            // A win that came with the last tick is announced again.
            if (expected[i] != actual[i] && !expected[i].Contains("_winIsTriggered", StringComparison.Ordinal))
                Assert.Fail($"{name}: {actual[i]}, but was {expected[i]}");
        Assert.Equal(expected.Count, actual.Count);
    }

    private static VedevIvuveLevelLayout Read(string name) => name == Blocked
        ? DeadlockTests.Blocked()
        : BoardDocument.Read(File.ReadAllText(ContentFolder.File($"{name}.json")), name, Configuration);

    // Takes a board whenever it has something that none before it had.
    private static string[] FindBoards()
    {
        var met = new HashSet<string>();
        return [.. from board in BoardsTests.Boards.Select(board => board.Data).Reverse()
                   where Read(board).Entities.Count(element => met.Add(KindOf(element))) > 0
                   select board];
    }

    private static string KindOf(EntityLayoutData element) =>
        $"{element.ElementType} {string.Join(' ', element.Components.Select(component => component.Name).Distinct().Order(StringComparer.Ordinal))}"
        + $"{(element.IsIceBlocker() ? " ice" : "")}{(element.IsCrateBlocker() ? " crate" : "")}{(element.IsWeightBlocker() ? " weight" : "")}";

    /// <summary>Plays without a plan, and uses everything there is.</summary>
    private sealed class Player : IDisposable
    {
        private static readonly BoosterType[] Boosters = [BoosterType.Merger, BoosterType.AddSlot, BoosterType.Claw, BoosterType.Propeller];

        private readonly Subscriptions _subscriptions = new();
        private readonly IVedevIvuveBoosterController _boosters;
        private readonly int _seed;
        private Random _chance;
        private bool _isBlocked;
        private int _pauses;

        /// <param name="hasSettings">Only the first run has them: the second one must take them from the journal.</param>
        public Player(int seed, bool hasSettings)
        {
            (_seed, _chance) = (seed, new(seed));
            var settings = new ConfigDefaultsService();
            if (hasSettings)
                settings.Init(
                    new Dictionary<string, bool>
                    {
                        ["vi_blockers_level_fail_flow"] = seed % 3 == 0,
                        ["shooters_click_cooldown_enabled"] = seed % 5 == 0,
                        ["skateboard_return_delay_enabled"] = seed % 7 == 0,
                    },
                    new Dictionary<string, string> { ["vi_conveyor_speed_seconds"] = $"{5 + seed % 4}" });
            Run = new(new RecordingLogger(), settings);
            (Door, Replay, _boosters) = (Run.Container.Resolve<BoardDoor>(), Run.Container.Resolve<BoardReplay>(), Run.Container.Resolve<IVedevIvuveBoosterController>());

            // A loss is answered in the middle of the tick that brings it.
            _subscriptions.On<VedevIvuveHolderFullSignal>(() => Lose(isBlocked: false)).On<VedevIvuveBlockerDeadlockSignal>(() => Lose(isBlocked: true));
        }

        public LevelRun Run { get; }
        public BoardDoor Door { get; }
        public BoardReplay Replay { get; }

        private BoardClock Clock => Run.Container.Resolve<BoardClock>();

        public void Start(VedevIvuveLevelLayout layout, BoardJournal? former)
        {
            var helpers = Run.Container.Resolve<IPreBoosterProviderContainer>();
            foreach (var kind in (PreBoosterKind[])[PreBoosterKind.Joker, PreBoosterKind.Bomb, PreBoosterKind.ExtraSkateboard])
                helpers.Add(kind, _seed % 2 == 0 ? PreBoosterSource.Inventory : PreBoosterSource.LevelWinStreak);
            Run.Start(layout, former);
        }

        public void Play(int ticks)
        {
            for (var tick = 0; tick < ticks && Run.State.RemainingCells.Value > 0; tick++)
            {
                if (_chance.Next(20) == 0)
                    Act();
                Run.Step();
            }
        }

        /// <summary>All but the journal, which drops what is said twice when a level goes on.</summary>
        public List<string> Look() => StateReading.Of(Run).FindAll(line => !line.Contains("<Journal>", StringComparison.Ordinal));

        public void Think(int minutes)
        {
            for (var second = 0; second < minutes * 60; second++)
            {
                for (var tick = 0; tick < BoardClock.TicksPerSecond; tick++)
                    Run.Step();
                Door.Look();
            }
        }

        public void PlayToEnd(int seed)
        {
            (_chance, _pauses) = (new(seed + 1000), 0);
            _isBlocked = Clock.Has(VedevIvuvePauseReason.BlockerDeadlock);
            SignalBus.Get<VedevIvuveBoardClickedSignal>().Invoke(default);
            Play(300 * BoardClock.TicksPerSecond);
        }

        public void Dispose()
        {
            _subscriptions.Dispose();
            Run.Dispose();
        }

        private void Act()
        {
            if (Clock.Has(VedevIvuvePauseReason.LevelFailed))
            {
                Door.Enter(_isBlocked ? BoardInput.DeadlockPlayOn : BoardInput.PlayOn);
                Door.Enter(BoardInput.Revive);
                return;
            }

            switch (_chance.Next(60))
            {
                case 0 or 1:
                    _boosters.TryUseBooster(Boosters[_chance.Next(Boosters.Length)]);
                    break;
                case 2:
                    Door.Enter(BoardInput.Regret);
                    break;
                case 3 when _pauses == 0:
                    _pauses++;
                    SignalBus.Get<SettingsPopupOpenedSignal>().Invoke();
                    break;
                case 4:
                    // Time is up, and more of it is bought.
                    Door.Enter(BoardInput.Loss);
                    _isBlocked = false;
                    break;
                default:
                    SignalBus.Get<SettingsPopupClosedSignal>().Invoke();
                    _pauses = 0;
                    Tap();
                    break;
            }
        }

        // Mostly the heads of the queue, but also what waits behind them or in the holder.
        private void Tap()
        {
            SignalBus.Get<VedevIvuveBoardClickedSignal>().Invoke(default);
            var state = Run.State;
            var heads = state.MachineQueue.Where(column => column.Count > 0).Select(column => column[_chance.Next(8) == 0 ? _chance.Next(column.Count) : 0]);
            List<int> machines = [.. heads, .. state.MachineHolder, .. state.ExtraHolder];
            if (machines.Count > 0)
                Run.Tap(machines[_chance.Next(machines.Count)]);
        }

        private void Lose(bool isBlocked)
        {
            _isBlocked = isBlocked;
            Door.Enter(BoardInput.Loss);
        }
    }
}
