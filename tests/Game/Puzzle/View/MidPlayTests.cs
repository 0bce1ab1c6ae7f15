using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Game.Puzzle.Rules.Queue;
using Oravine.Game.Puzzle.View;
using Oravine.Game.Puzzle.View.Blockers.InQueue;
using Oravine.Game.Puzzle.View.Holder;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Tools.Boards.Solving;

namespace Oravine.Game.Tests.Puzzle.View;

/// <summary>A level whose scenery is put up in the middle of play looks like one that was watched from the start.</summary>
public sealed class MidPlayTests
{
    private const int TicksPerFrame = 3;
    private const int RestTicks = 120;

    // Where each pass stops to compare, and for how long both play on from there before they compare again.
    private static readonly float[] Moments = [0.12f, 0.35f, 0.6f, 0.85f];
    private const float PlayedOn = 4;

    private static readonly VedevIvuveConfiguration Configuration = VedevIvuveConfiguration.Load();

    /// <summary>Together they have every kind of blocker.</summary>
    [Theory]
    [InlineData("120-firebird", true)]
    [InlineData("120-firebird")]
    [InlineData("115-astronaut", true)]
    [InlineData("115-astronaut")]
    [InlineData("56-snail")]
    [InlineData("118-wizard")]
    [InlineData("103-clown")]
    [InlineData("102-circus-tent")]
    public void A_board_in_play_is_shown_as_it_stands(string name, bool isHurried = false)
    {
        var taps = isHurried ? Hurry() : Solve(name);
        using var game = new TestGame { Level = 2, HasLessons = false }.Start();
        game.Screens.CloseAllScreensNow();
        var stops = Moments.Select(part => (int)(part * taps[^1].Time * BoardClock.TicksPerSecond)).ToArray();

        var watched = new Play(game, Read(name), taps);
        var expected = new List<(List<Part> Resting, List<Part> Later)>();
        foreach (var stop in stops)
        {
            watched.PlayTo(stop);
            var resting = watched.RestAndLook();
            watched.PlayTo(stop + (int)(PlayedOn * BoardClock.TicksPerSecond));
            expected.Add((resting, watched.RestAndLook()));
        }

        watched.End();
        for (var i = 0; i < stops.Length; i++)
        {
            var unseen = new Play(game, Read(name), taps);
            unseen.Hide();
            foreach (var earlier in stops[..i])
            {
                unseen.PlayTo(earlier);
                unseen.Rest();
                unseen.PlayTo(earlier + (int)(PlayedOn * BoardClock.TicksPerSecond));
                unseen.Rest();
            }

            unseen.PlayTo(stops[i]);
            unseen.Show();
            AssertAlike(expected[i].Resting, unseen.RestAndLook(), $"{name} at {stops[i] / 60} s");
            unseen.PlayTo(stops[i] + (int)(PlayedOn * BoardClock.TicksPerSecond));
            AssertAlike(expected[i].Later, unseen.RestAndLook(), $"{name} from {stops[i] / 60} s, {PlayedOn} s later");
            unseen.End();
        }

        Assert.DoesNotContain(game.Logged, line => line.Level >= Engine.LogLevel.Error);
    }

    private static void AssertAlike(List<Part> expected, List<Part> actual, string moment)
    {
        var (missing, extra) = (Without(expected, actual), Without(actual, expected));
        if (missing.Count + extra.Count > 0)
            Assert.Fail($"{moment}:\n- " + string.Join("\n- ", missing.Take(25)) + "\n+ " + string.Join("\n+ ", extra.Take(25)));
    }

    private static List<Part> Without(List<Part> all, List<Part> taken)
    {
        var others = taken.ToLookup(part => part.What);
        var used = new HashSet<Part>(ReferenceEqualityComparer.Instance);
        return all.FindAll(part => others[part.What].FirstOrDefault(other => !used.Contains(other) && other.IsLike(part)) is not { } found || !used.Add(found));
    }

    /// <summary>Taps whoever is next, so that the holder is soon full.</summary>
    private static List<LevelTap> Hurry() => [.. Enumerable.Range(0, 60).Select(i => new LevelTap('q', i % 3, i * 1.4f))];

    private static List<LevelTap> Solve(string name)
    {
        using var run = new LevelRun(new RecordingLogger());
        return new Solver(run, Read(name), seed: 1).Solve(TimeSpan.FromSeconds(30)) ?? throw new InvalidOperationException($"{name} was not solved");
    }

    private static VedevIvuveLevelLayout Read(string name)
        => BoardDocument.Read(File.ReadAllText(ContentFolder.File($"boards/{name}.json")), name, Configuration);

    /// <summary>Something that is seen, and where.</summary>
    private sealed record Part(string What, Vector3 Place, Vector3 Size, Vector3 Facing)
    {
        private const float Tolerance = 0.03f;

        public bool IsLike(Part other) => Vector3.Distance(Place, other.Place) < Tolerance
            && Vector3.Distance(Size, other.Size) < Tolerance && Vector3.Distance(Facing, other.Facing) < Tolerance;
    }

    /// <summary>One attempt, watched or unseen; both do the same at the same ticks.</summary>
    private sealed class Play
    {
        private readonly TestGame _game;
        private readonly Queue<LevelTap> _taps;
        private readonly IVedevIvuveController _puzzle;
        private readonly BoardClock _clock;
        private bool _isHidden;

        public Play(TestGame game, VedevIvuveLevelLayout layout, List<LevelTap> taps)
        {
            (_game, _taps, _puzzle, _clock) = (game, new(taps), game.Get<IVedevIvuveController>(), game.Get<BoardClock>());
            _puzzle.StartLevel(layout, levelId: 0, playFtueMoveInAnimation: false);
            _puzzle.LevelView!.NotifyBoardActivated();
        }

        public void Hide()
        {
            _isHidden = true;
            _puzzle.LevelView!.Owner.DestroyNow();
            _game.Get<LevelScenery>().TakeDown();
        }

        public void Show()
        {
            _isHidden = false;
            _game.Get<LevelScenery>().PutUpInPlay(_puzzle);
        }

        public void PlayTo(int tick)
        {
            if (_clock.Has(VedevIvuvePauseReason.OutOfSpace))
                SignalBus.Get<VedevIvuvePlayOnActivatedSignal>().Invoke();
            if (_clock.Has(VedevIvuvePauseReason.BlockerDeadlock))
                SignalBus.Get<VedevIvuveDeadlockPlayOnActivatedSignal>().Invoke();
            while (_clock.Movement.Time * BoardClock.TicksPerSecond < tick - 0.5f && !_clock.Movement.IsPaused)
            {
                while (_taps.TryPeek(out var tap) && tap.Time <= _clock.Movement.Time + BoardClock.TickSeconds / 2)
                {
                    _taps.Dequeue();
                    if (tap.FindMachine(_puzzle.CurrentLevelState!) is > 0 and var machine)
                        _game.Get<MachineTaps>().Tap(machine);
                }

                Step();
            }
        }

        /// <summary>The shooters stand still, and whatever flies arrives.</summary>
        public void Rest()
        {
            _clock.AddReason(VedevIvuvePauseReason.WaitingForFirstMove);
            Wait();
            // Things that a pause holds on their way would hang in the air.
            foreach (var part in Stage.FindAll<SceneObject>())
            {
                if (part.Name is "Skateboard" or "Cell" || part.Get<VedevIvuveQueueItemView>() != null || part.Parent?.Get<ShooterToy>() != null)
                    Tweens.Kill(part, complete: true);
            }

            Wait();
            _clock.RemoveReason(VedevIvuvePauseReason.WaitingForFirstMove);
        }

        public List<Part> RestAndLook()
        {
            Rest();
            return Look();
        }

        public void End()
        {
            _puzzle.DeinitializeLevel();
            _game.Step();
        }

        private void Step()
        {
            if (!_isHidden)
            {
                _game.Step(TicksPerFrame / (double)BoardClock.TicksPerSecond);
                return;
            }

            for (var i = 0; i < TicksPerFrame; i++)
                _game.Get<BoardLoop>().Step();
        }

        private void Wait()
        {
            for (var tick = 0; tick < RestTicks; tick += TicksPerFrame)
                Step();
        }

        private List<Part> Look()
        {
            var level = _puzzle.LevelView!.Owner;
            var toys = level.GetAllBelow<MeshRenderer>().Where(toy => toy.Enabled && toy.Mesh != null).Select(toy => PartOf(toy.Owner, level, Describe(toy)));
            var texts = level.GetAllBelow<TextRenderer>().Select(text => PartOf(text.Owner, level, $"\"{text.Text}\""));
            return toys.Concat(texts).OfType<Part>().ToList();
        }

        /// <summary>None for what only adorns the level, and for what is shrunk to nothing.</summary>
        private Part? PartOf(SceneObject part, SceneObject level, string what)
        {
            var (path, isIdling) = ("", false);
            for (var above = part; above != null && above != level; above = above.Parent)
            {
                if (above.Name is "Arrows" or "Bullets" or "Bursts" or "Confetti" or "Halo" or "Pieces" || above.Scale == Vector3.Zero)
                    return null;
                // Half of a pair that flies to the other one is as good as gone.
                if (above.Get<VedevIvuvePairShooterView>() is { IsWaiting: false } pair && !_puzzle.CurrentLevelState!.TreadmillMachines.Contains(pair.EntityId))
                    return null;
                isIdling |= above.Name is "Ship" or "Cow" || above is { Name: "Lock", Parent.Name: "Body" };
                // It belongs to a shooter from its tap on, but lies below it only later.
                if (above.Name == "Skateboard")
                    break;
                path = $"{above.Name}/{path}";
            }

            // Toys that sway are met in another moment of it.
            return isIdling
                ? new(path + what, part.WorldPosition with { Y = 0 }, part.WorldScale, default)
                : new(path + what, part.WorldPosition, part.WorldScale, part.Forward);
        }

        private static string Describe(MeshRenderer toy)
        {
            var materials = toy.Materials.Select(material => material?.Name.StartsWith("toys/face", StringComparison.Ordinal) == true
                ? toy.Owner.GetAbove<ShooterToy>()!.IsAwake ? "awake" : "asleep"
                // A place of a full holder pulses.
                : toy.Owner.Get<VedevIvuveHolderSlotView>() != null ? material?.Name
                : $"{material?.Name} {material?.Color}");
            return $"{toy.Mesh!.Name} [{string.Join(", ", materials)}]";
        }
    }
}
