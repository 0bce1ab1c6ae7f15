using Newtonsoft.Json;
using Oravine.Engine;
using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Scenes;
using Oravine.Engine.Storage;
using Oravine.Engine.Text;
using Oravine.Engine.Time;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Shooting;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Plays the boards of the content folder one after the other: the next after a win, the same again after a fail.</summary>
public sealed class BoardSequence(IVedevIvuveController puzzle, BulletFlights bullets, BoardProgress progress) : IDisposable
{
    private readonly string[] _boards = [.. Directory.GetFiles(ContentFolder.File("boards"), "*.json").Order(StringComparer.Ordinal)];
    private bool _isOver;

    /// <summary>Starts a board by its number, counted from 1.</summary>
    public void Start(int number = 1)
    {
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Subscribe(OnWon);
        SignalBus.Get<VedevIvuveHolderFullSignal>().Subscribe(OnHolderFull);
        SignalBus.Get<VedevIvuveBlockerDeadlockSignal>().Subscribe(OnBlockerDeadlock);
        progress.Progress = Math.Clamp(number, 1, _boards.Length) - 1;
        Play();
    }

    public void Dispose()
    {
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Unsubscribe(OnWon);
        SignalBus.Get<VedevIvuveHolderFullSignal>().Unsubscribe(OnHolderFull);
        SignalBus.Get<VedevIvuveBlockerDeadlockSignal>().Unsubscribe(OnBlockerDeadlock);
        puzzle.DeinitializeLevel();
    }

    private void Play()
    {
        _isOver = false;
        var board = _boards[progress.Progress % _boards.Length];
        try
        {
            var layout = Json.Read<VedevIvuveLevelLayout>(File.ReadAllText(board)) ?? throw new InvalidDataException("There is nothing in it");
            puzzle.StartLevel(layout, progress.Progress, playFtueMoveInAnimation: false);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or JsonException)
        {
            Log.Error($"{Path.GetFileName(board)} can't be played: {error.Message}", "Boards");
            Show("Board {0} is damaged", "Next", Next);
        }
    }

    private void Next()
    {
        progress.Progress++;
        Play();
    }

    private void OnWon() => End("Board {0} cleared!", "Next", Next, SoundFxType.Win).Forget();

    private void OnHolderFull(int machineId) => End("Out of space", "Try again", Play, SoundFxType.Fail).Forget();

    private void OnBlockerDeadlock(VedevIvuveBlockerDeadlockPayload deadlock) => End("No way to go on", "Try again", Play, SoundFxType.Fail).Forget();

    private async Task End(string title, string button, Action next, SoundFxType sound)
    {
        if (_isOver)
            return;
        _isOver = true;
        await bullets.WaitForAllBulletsToCompleteAsync();
        await Wait.Seconds(0.6);
        SoundManager.Instance?.PlaySoundFx(sound);
        Show(title, button, next);
    }

    private void Show(string title, string button, Action next)
    {
        var panel = new Panel { Size = new(900, 620) };
        var screen = new Slot("Result") { Inset = default, Content = [new Dim(), panel] };
        panel.Content =
        [
            new Label(string.Format(title, progress.Progress + 1)) { Dock = Side.Top, Offset = new(0, -110), Size = new(780, 120), Style = Lettering.OneLine(80), Color = Palette.Plum },
            new BigButton(button, () =>
            {
                screen.Destroy();
                next();
            }) { Dock = Side.Bottom, Offset = new(0, 110) },
        ];
        Stage.Add(screen);
        panel.PopIn();
    }
}
