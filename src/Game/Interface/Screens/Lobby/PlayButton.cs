/*
 * Keeps the text and tone of the play button in step with the player's progress. Activate
 * subscribes to the refresh signal and Deactivate unsubscribes, so the two belong in pairs. A
 * click is first announced by signal and then handed to LivesGate, along with the action that
 * enters the level.
 */
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Text;
using Oravine.Engine.Time;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Leaving;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Interface.Screens.Lobby;

/// <summary>The lobby's big button: names the level that comes next, wears the colour of its difficulty, and starts it.</summary>
public sealed class PlayButton : IScreenElement
{
    public PlayButton() => Button = new("", OnPlayButtonDown) { Name = "Play" };

    public BigButton Button { get; }

    public void Activate()
    {
        SignalBus.Get<RefreshPlayButtonUISignal>().Subscribe(UpdateViewState);
        // Refresh signals sent before the subscription were not heard, so the view is brought up
        // to date at once.
        UpdateViewState();
    }

    public void Deactivate() => SignalBus.Get<RefreshPlayButtonUISignal>().Unsubscribe(UpdateViewState);

    public void UpdateViewState()
    {
        Button.Text = LevelName.Current;
        // Without a difficulty service the switch gets null and ends at green, like each
        // difficulty not named here.
        Button.Tone = ServiceLocator.Get<ILevelDifficultyService>()?.GetLevelDifficultyForProgress() switch
        {
            LevelDifficulty.Hard => Tone.Yellow,
            LevelDifficulty.SuperHard or LevelDifficulty.Expert => Tone.Red,
            _ => Tone.Green,
        };
    }

    private static void OnPlayButtonDown()
    {
        SignalBus.Get<LevelStartHomeClickedSignal>().Invoke();
        LivesGate.Pass("level_start", () => ServiceLocator.Get<EnvironmentManager>()!.EnterLevel(new(GameState.NORMALSEQUENCE)).Forget());
    }
}
