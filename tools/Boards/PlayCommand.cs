using Newtonsoft.Json;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Game.Puzzle.Rules.Shooting;

namespace Oravine.Tools.Boards;

/// <summary>Plays a board with scripted taps and writes a JSON line for each thing that happens.</summary>
internal static class PlayCommand
{
    public static int Run(string file, string[] options)
    {
        var taps = LevelTap.ParseAll(Options.Text(options, "--taps", ""));
        var seconds = Options.Number(options, "--seconds", 300);

        using var run = new LevelRun(new SilentLogger());
        using var events = new EventLines(run, Write);
        run.Start(run.Read(file));
        run.Play(taps, seconds, (tap, counted) =>
        {
            if (!counted)
                Write(new { t = Round(run.Time), @event = "tap_ignored", tap = tap.ToString() });
        });

        // The win is only seen when the last bullet has landed.
        var bullets = run.Container.Resolve<BulletFlights>();
        while (run.Result == LevelResult.Won && bullets.HasBulletsInFlight)
            run.Step();
        Write(Summary(run));
        return 0;
    }

    internal static VedevIvuveLevelLayout Read(this LevelRun run, string file)
        => BoardDocument.ReadDraft(File.ReadAllText(file), file, run.Container.Resolve<VedevIvuveConfiguration>());

    internal static double Round(float seconds) => Math.Round(seconds, 3);

    private static object Summary(LevelRun run)
    {
        var state = run.State;
        var shooters = state.World.GetEntitiesWithComponent<ShooterComponent>();
        return new
        {
            result = run.Result.ToString().ToLowerInvariant(),
            reason = run.FailReason,
            t = Round(run.Time),
            cells_left = state.RemainingCells.Value,
            holder = state.MachineHolder.Select(id => state.World.GetEntity(id)!).Select(shooter => new
            {
                color = shooter.TryGetComponent<ColorComponent>(out var color) ? ColorMappingUtility.GetColorName(run.Layout.AvailableColors, color.ColorIndex) : null,
                bullets = shooter.TryGetComponent<ShooterComponent>(out var gun) ? gun.Amount.Value : 0,
            }),
            bullets_left = shooters.Sum(shooter => (long)shooter.GetComponent<ShooterComponent>().Amount.Value),
        };
    }

    private static void Write(object line) => Console.WriteLine(JsonConvert.SerializeObject(line));
}
