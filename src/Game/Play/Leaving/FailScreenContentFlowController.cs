using Oravine.Game.Base.Common;
using Oravine.Game.Events.Progress;
using Oravine.Game.Events.Tournaments.Stakes;
using Oravine.Game.Play.Leaving.Buttons;
using Oravine.Game.Play.Leaving.Contents;
using Oravine.Game.Play.Levels.Expert;

namespace Oravine.Game.Play.Leaving;

/// <summary>The contents of a normal level and of a daily puzzle, each in the order in which they are shown.</summary>
public sealed class FailScreenContentFlowFactory
{
    public FailScreenContentFlowFactory()
    {
        var (tournament, track) = (new TournamentFailScreenContent(), new GenericProgressFailScreenContent());
        normalContentFlow = new(
        [
            new BombFlowFailScreenContent(),
            new ExpertLevelFailScreenContent(),
            new LevelWinStreakFailScreenContent(),
            new WinStreakFailScreenContent(),
            new WinStreakMissedOpportunityFailScreenContent(),
            new CoreWinStreakFailScreenContent(),
            tournament,
            track,
            new GoldenTileFailScreenContent { genericProgressFailScreen = track, tournamentFailScreen = tournament },
            new SuperBoosterFailScreenContent(),
            new LifeFailScreenContent(),
        ]);
    }

    public FailScreenContentFlow normalContentFlow { get; }

    public FailScreenContentFlow dailyContentFlow { get; } = new([new BombFlowFailScreenContent(), new LifeFailScreenContent()]);

    public FailScreenContentFlow CreateContentFlow(GameState gameState)
    {
        normalContentFlow.Initialize();
        dailyContentFlow.Initialize();
        return gameState == GameState.DAILYQUEST ? dailyContentFlow : normalContentFlow;
    }
}

/// <summary>The place in a pop-up where the contents appear, and what its buttons do to them.</summary>
public sealed class FailScreenContentFlowController : Element
{
    private readonly FailScreenContentFlowFactory _factory = new();
    private FailScreenContentFlow _contentFlow;

    public FailScreenContentFlowController() : base("Contents")
    {
        _contentFlow = _factory.normalContentFlow;
        Size = _contentFlow.Contents[0].Size;
        Content = [.. _factory.normalContentFlow.Contents, .. _factory.dailyContentFlow.Contents];
    }

    /// <summary>Begins with the first content that applies.</summary>
    public void PrepareContentFlow(GameState gameState)
    {
        _contentFlow = _factory.CreateContentFlow(gameState);
        _contentFlow.ActivateNextStep();
    }

    /// <param name="contentFlowStatAction">Hears of the button and of the content on which it was pressed.</param>
    public void OnButtonClicked(IFailScreenContentFlowButton button, Action<ButtonType, string>? contentFlowStatAction, bool shouldActivateNextStep)
    {
        contentFlowStatAction?.Invoke(button.GetButtonType(), GetCurrentContentFlowName());
        if (shouldActivateNextStep)
            _contentFlow.ActivateNextStep(button);
    }

    public string GetCurrentContentFlowName() => _contentFlow.GetCurrentContentFlowName();
}
