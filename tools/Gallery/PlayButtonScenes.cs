using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Play.Boosters.Buttons;

namespace Oravine.Tools.Gallery;

/// <summary>The looks of the play button, and the small signs around boosters.</summary>
internal static class PlayButtonScenes
{
    [Template("play-buttons")]
    private static SceneObject Looks()
    {
        var (shuffle, undo) = (new ShuffleBoosterLock(), new BoosterLock());
        shuffle.Activate(5);
        undo.Activate(15);
        return new Slot
        {
            Inset = default,
            Content =
            [
                new Valley(),
                new Column(70)
                {
                    Content =
                    [
                        Button((look, _) => look.ShowDefaultScenario()),
                        Button((look, tag) => { look.ShowHardLevel(); tag.ActivateHardText(); }),
                        Button((look, tag) => { look.ShowSuperHardQiroMaster(); tag.ActivateSuperHardText(); }),
                        Button((look, _) => look.ShowExpertLevel()),
                        Button((look, tag) => { look.ShowExpertQiroMaster(); tag.ActivateExpertText(); }),
                        new Row(40) { Content = [shuffle, new ComingSoonBooster(), undo] },
                    ],
                },
            ],
        };
    }

    private static BigButton Button(Action<LevelDifficultyPlayButtonView, LevelTextAdjusterAccordingToDifficulties> show)
    {
        var button = new BigButton("Level 27");
        show(new(button), new(button));
        return button;
    }
}
