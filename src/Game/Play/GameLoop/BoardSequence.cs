using Oravine.Engine;
using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Scenes;
using Oravine.Engine.Storage;
using Oravine.Engine.Text;
using Oravine.Engine.Time;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Game.Puzzle.Rules.Shooting;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Plays the boards of the content folder one after the other: the next after a win, the same again after a fail.</summary>
public sealed class BoardSequence : Component
{
    private readonly string[] _boards = [.. Directory.GetFiles(ContentFolder.File("boards"), "*.json").Order(StringComparer.Ordinal)];
    private IVedevIvuveController _puzzle = null!;
    private BulletFlights _bullets = null!;
    private BoardProgress _progress = null!;
    private bool _isOver;

    protected override void OnCreate()
    {
        _puzzle = QiroApplication.RootContainer.Resolve<IVedevIvuveController>();
        _bullets = QiroApplication.RootContainer.Resolve<BulletFlights>();
        _progress = QiroApplication.RootContainer.Resolve<BoardProgress>();
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Subscribe(OnWon);
        SignalBus.Get<VedevIvuveHolderFullSignal>().Subscribe(OnHolderFull);
        SignalBus.Get<VedevIvuveBlockerDeadlockSignal>().Subscribe(OnBlockerDeadlock);
        SignalBus.Get<GameRestartSignal>().Subscribe(_puzzle.DeinitializeLevel);
        Play();
    }

    protected override void OnDestroy()
    {
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Unsubscribe(OnWon);
        SignalBus.Get<VedevIvuveHolderFullSignal>().Unsubscribe(OnHolderFull);
        SignalBus.Get<VedevIvuveBlockerDeadlockSignal>().Unsubscribe(OnBlockerDeadlock);
        SignalBus.Get<GameRestartSignal>().Unsubscribe(_puzzle.DeinitializeLevel);
        _puzzle.DeinitializeLevel();
    }

    private void Play()
    {
        _isOver = false;
        var board = _boards[_progress.Progress % _boards.Length];
        try
        {
            var layout = BoardDocument.Read(File.ReadAllText(board), Path.GetFileName(board), QiroApplication.RootContainer.Resolve<VedevIvuveConfiguration>());
            _puzzle.StartLevel(layout, _progress.Progress, playFtueMoveInAnimation: false);
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            Log.Error($"A board can't be played: {error.Message}", "Boards");
            Show("Board {0} is damaged", "Next", Next);
        }
    }

    private void Next()
    {
        _progress.Progress++;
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
        await _bullets.WaitForAllBulletsToCompleteAsync();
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
            new Label(string.Format(title, _progress.Progress + 1)) { Dock = Side.Top, Offset = new(0, -110), Size = new(780, 120), Style = Lettering.OneLine(80), Color = Palette.Plum },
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
