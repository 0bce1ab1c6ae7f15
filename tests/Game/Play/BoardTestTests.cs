using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Home.Consent;
using Oravine.Game.Play.Levels.Editor;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Play;

public class BoardTestTests
{
    [Fact]
    public void A_board_from_the_shelf_is_played_in_the_game_and_left_again()
    {
        using var host = new TestGame();
        TermsAndConditionsData.SaveData(new TermsAndConditionsDataModel { thereWasToSAccepted = true });
        host.Backend.Start();
        BackendHost.Address = host.Backend.Address;
        host.Finish(Stage.Scenes.Load(LevelEditorBootstrap.LevelEditorSceneName).Done);
        host.Step();
        foreach (var (board, colors) in new[] { ("03-mushroom", 3), ("01-heart", 2) })
        {
            host.Press(board);
            host.Finish(Wait.Until(() => host.IsVisible("Back to the boards")));
            Assert.Equal("SampleScene", Stage.Scenes.Active.Name);
            Assert.Equal(colors, QiroApplication.RootContainer.Resolve<IVedevIvuveController>().CurrentLevelLayout!.AvailableColors.Count);

            host.Press("Back to the boards");
            host.Finish(Wait.Until(() => Stage.Scenes.Active.Name == LevelEditorBootstrap.LevelEditorSceneName));
            host.Step();
            Assert.Null(QiroApplication.RootContext);
            Assert.Single(Stage.FindAll<LevelEditorBootstrap>());
        }
    }
}
