using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.Boosters.Tutorials;
using Oravine.Game.Play.LevelEnd.Ladder;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Does nothing itself. While it waits and a tutorial of the next level is due, the play button waits for the chain's end.</summary>
public sealed class TutorialCheckerAction(int priority) : GameAction(priority)
{
    private ITutorialFlowService[] _services = [];

    public override bool ShouldBlockFlow => _services.Any(service => service.GetTutorialIdList()!.Any(service.IsTutorialActive));

    [Inject]
    public void Construct(PreBoosterTutorialFlowService preBoosters, LevelWinStreakTutorialFlowService winStreak) => _services = [preBoosters, winStreak];

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Complete();
    }
}
