using Oravine.Engine;
using Oravine.Engine.Scenes;
using Oravine.Engine.Storage;
using Oravine.Engine.Text;
using Oravine.Engine.Time;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Game.Puzzle.Rules.Shooting;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Plays the boards of the content folder one after the other: the next after a win, the same again after a fail.</summary>
public sealed class BoardSequence : Component
{
    private const float LastBlockSeconds = 0.25f;

    private readonly string[] _boards = [.. Directory.GetFiles(ContentFolder.File("boards"), "*.json").Order(StringComparer.Ordinal)];
    private IVedevIvuveController _puzzle = null!;
    private BulletFlights _bullets = null!;
    private BoardProgress _progress = null!;
    private IPriceService _prices = null!;
    private LevelScenery _scenery = null!;
    private bool _isOver;

    protected override void OnCreate()
    {
        _puzzle = QiroApplication.RootContainer.Resolve<IVedevIvuveController>();
        _bullets = QiroApplication.RootContainer.Resolve<BulletFlights>();
        _progress = QiroApplication.RootContainer.Resolve<BoardProgress>();
        _prices = QiroApplication.RootContainer.Resolve<IPriceService>();
        _scenery = QiroApplication.RootContainer.Resolve<LevelScenery>();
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
            BoardResult.ShowOver(Text.Of("DAMAGED_TITLE", "Oh no!"), Text.Of("BOARD_DAMAGED", "Level {0} is damaged and can't be played", _progress.Progress + 1),
                "icons/exclamation", Text.Of("NEXT_BOARD", "Next"), Skip);
        }
    }

    private void Skip()
    {
        _progress.Progress++;
        Play();
    }

    private void OnWon() => Win().Forget();

    private void OnHolderFull(int machineId) => Lose(
        Text.Of("OVER_HOLDER_FULL", "Out of space"), Text.Of("OVER_HOLDER_FULL_REASON", "Every place is taken, and one more came back")).Forget();

    private void OnBlockerDeadlock(VedevIvuveBlockerDeadlockPayload deadlock) => Lose(
        Text.Of("OVER_NO_MOVE", "No way on"), Text.Of("OVER_NO_MOVE_REASON", "Nobody who waits can go any more")).Forget();

    private async Task Win()
    {
        if (_isOver)
            return;
        _isOver = true;

        // Won is won, also when the program ends before the player goes on.
        var (board, earnings) = (_progress.Progress + 1, _prices.GetWinEarnings());
        BaseData.ChangeTogether(() =>
        {
            _progress.Progress++;
            PlayerData.AddToCoin(earnings);
        });

        await _bullets.WaitForAllBulletsToCompleteAsync();
        await Wait.Seconds(LastBlockSeconds);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.Win);
        if (_scenery.LevelView is { } level)
            await level.PlayOutAnimation();
        BoardResult.ShowWon(board, earnings, Play);
    }

    private async Task Lose(Text title, Text reason)
    {
        if (_isOver)
            return;
        _isOver = true;
        await Wait.Seconds(0.7);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.Fail);
        BoardResult.ShowOver(title, reason, "icons/heart", Text.Of("TRY_AGAIN", "Try again"), Play);
    }
}
