using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.LevelScreen;

namespace Oravine.Game.Events.DailyPuzzle.Playing;

/// <summary>What lies over the board of a day. It is laid out like that of any level.</summary>
public static class DailyQuestPlayScreen
{
    public const string Name = "DailyQuestPlayScreen";

    [Template(UIData.TemplateFolder + Name)]
    [UIScreen(State = UIState.DAILY)]
    private static SceneObject Build() => VedevIvuvePlayScreen.BuildAs(Name);
}
