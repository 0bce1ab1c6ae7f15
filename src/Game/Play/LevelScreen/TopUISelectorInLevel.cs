using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Play.LevelScreen;

/// <summary>Holds the bars that can stand over a board, of which one does, and the clock beside them.</summary>
public sealed class TopUISelectorInLevel : Element, IScreenElement
{
    private readonly TopUIInLevel _oldLevelTopUI = new();
    private TopUIInLevel? _newLevelTopUI;

    public TopUISelectorInLevel() : base("Top")
    {
        (Dock, Size, Offset) = (Side.Top, new(400, 260), new(0, -56));
        Content = [Timer, PausePopUp, _oldLevelTopUI];
        GetActiveTopUI = _oldLevelTopUI;
    }

    public TopUIInLevel GetActiveTopUI { get; private set; }

    /// <summary>Seen in levels against the clock.</summary>
    public TimeBaseLevelTimerView Timer { get; } = new() { Dock = Side.Top, Offset = new(-380, -136), Active = false };

    public TimeBaseLevelPausePopUpView PausePopUp { get; } = new();

    public void Activate()
    {
        Initialize();
        EventManager.TimerChanged += Timer.ShowSeconds;
    }

    public void Deactivate()
    {
        DeActivateTimer();
        DeactivateBoardProgress();
        GetActiveTopUI.HideGoldenTiles();
        EventManager.TimerChanged -= Timer.ShowSeconds;
    }

    /// <summary>A level begins. Where a figure is to be found in the picture, its boards are not counted.</summary>
    public void Initialize()
    {
        DeactivateBoardProgress();
        ActivateOldLevelTopUI();
        if (ServiceLocator.Get<GameStateManager>()?.GameState != GameState.DAILYQUEST || ServiceLocator.Get<IDailyPuzzleAnalytics>()?.IsFindingQuilloAlgo != true)
            GetActiveTopUI.InitBoardProgress();
    }

    public void ActivateOldLevelTopUI() => Show(_oldLevelTopUI);

    public void ActivateNewLevelTopUI()
    {
        if (_newLevelTopUI == null)
        {
            var goal = new Label(Text.Of("LEVEL_GOAL", "Clear the board!"), "Goal") { Dock = Side.Top, Offset = new(40, -140), Size = new(330, 60), Style = Lettering.Edged(36) };
            Add(_newLevelTopUI = new() { ShowLevelTextWithNumber = true, GoalTextView = goal });
        }

        Show(_newLevelTopUI);
    }

    public void SetLevelText(LevelDifficulty difficulty) => GetActiveTopUI.SetLevelText(difficulty);

    public void ActivateTimer() => Timer.Active = true;

    public void DeActivateTimer() => Timer.Active = false;

    public void DeactivateBoardProgress() => GetActiveTopUI.DeactivateBoardProgress();

    private void Show(TopUIInLevel bar)
    {
        GetActiveTopUI.Active = false;
        GetActiveTopUI = bar;
        bar.Active = true;
    }
}
