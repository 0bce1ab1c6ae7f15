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
public sealed class BoardSequence(IVedevIvuveController puzzle, BulletFlights bullets) : IDisposable
{
    private readonly string[] _boards = [.. Directory.GetFiles(ContentFolder.File("boards"), "*.json").Order(StringComparer.Ordinal)];
    private int _index;
    private bool _isOver;

    /// <summary>Starts a board by its number, counted from 1.</summary>
    public void Start(int number = 1)
    {
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Subscribe(OnWon);
        SignalBus.Get<VedevIvuveHolderFullSignal>().Subscribe(OnHolderFull);
        SignalBus.Get<VedevIvuveBlockerDeadlockSignal>().Subscribe(OnBlockerDeadlock);
        _index = Math.Clamp(number, 1, _boards.Length) - 1;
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
        try
        {
            var layout = Json.Read<VedevIvuveLevelLayout>(File.ReadAllText(_boards[_index])) ?? throw new InvalidDataException("There is nothing in it");
            puzzle.StartLevel(layout, _index + 1, playFtueMoveInAnimation: false);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or JsonException)
        {
            Log.Error($"{Path.GetFileName(_boards[_index])} can't be played: {error.Message}", "Boards");
            Show("Board {0} is damaged", "Next", Next);
        }
    }

    private void Next()
    {
        _index = (_index + 1) % _boards.Length;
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
            new Label(string.Format(title, _index + 1)) { Dock = Side.Top, Offset = new(0, -110), Size = new(780, 120), Style = Lettering.OneLine(80), Color = Palette.Plum },
            new BigButton(button, () =>
            {
                screen.Destroy();
                next();
            }) { Dock = Side.Bottom, Offset = new(0, 110) },
        ];
        Stage.Add(screen);
        panel.Scale = new(0.6f);
        Engine.Motion.TweenSettings.Ease(Engine.Motion.ObjectTweens.ScaleTo(panel, 1, 0.35f), Engine.Motion.Ease.OutBack);
    }
}
