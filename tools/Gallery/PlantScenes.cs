using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Plants;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Tools.Gallery;

/// <summary>The plant that grows with the daily puzzles.</summary>
internal static class PlantScenes
{
    /// <summary>All months, grown up.</summary>
    [Template("plants/all")]
    private static SceneObject All()
    {
        var grid = new Grid(new(320, 320), new(30, 30)) { Columns = 3 };
        for (var month = 1; month <= 12; month++)
        {
            var plant = PlantYearDataContainer.GetPlantStagesContainer(2026, month)!;
            grid.Add(new Plate(new(plant.Background) { Radius = 60 }) { Content = [new Picture(plant.GetPlantStageSprite(3)) { Inset = new(20) }] });
        }

        return new Slot("Plants") { Inset = default, Content = [new Valley(), grid] };
    }

    [Template("plants/new")]
    private static SceneObject New() => Open(days: 0);

    [Template("plants/growing")]
    private static SceneObject Growing() => Open(days: 6);

    /// <summary>The day that completes a stage; look at it after 1.5 and 4 seconds.</summary>
    [Template("plants/next-stage")]
    private static SceneObject NextStage() => Open(days: 10, playAnimations: true);

    [Template("plants/grown")]
    private static SceneObject Grown() => Open(days: 31, isAllDone: true);

    private static SceneObject Open(int days, bool playAnimations = false, bool isAllDone = false) =>
        new Slot("Opened") { Inset = default, Content = [new Opens(days, playAnimations, isAllDone)] };

    private sealed class Opens(int days, bool playAnimations, bool isAllDone) : Component
    {
        protected override void OnCreate()
        {
            var month = new DateTime(2026, 7, 1);
            for (var day = 0; day < days; day++)
                QuestData.CompleteDailyChallenge(month.AddDays(day));
            QiroApplication.RootContainer.Resolve<EnvironmentManager>().ReturnToLobbyNow();
            UIContainer.Instance!.ScreenManager.OpenScreen(PlantPopUp.Name, new PlantPopUpArguments(month, playAnimations, isAllDone));
        }
    }
}
