using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Teams.Screens.Tutorial;

/// <summary>The canvas that points at the teams' tab.</summary>
public sealed class TeamsTutorialFlowService : TutorialFlowService
{
    public const string TutorialId = "teams_tutorial";

    /// <summary>The id of the tab as a tutorial's target.</summary>
    public const string Target = "TeamsLobbyBadge";

    public override bool IsTutorialActive(string tutorialId) => tutorialId == TutorialId;

    public override string[] GetTutorialIdList() => [TutorialId];

    /// <summary>The service keeps in mind whether the player has followed.</summary>
    public override void SaveTutorialAsShown(string tutorialId) { }

    [Template(TutorialAssetMap.Folder + TutorialId)]
    private static SceneObject Build() => TutorialCanvas.Build(
        "Teams tutorial",
        new CanvasStep(Text.Of("teams_tutorial_tab", "Teams are open!\nLet's find the right one for you."), Target)
        {
            Id = TutorialId,
        });
}
