using Oravine.Game.Events.Expedition.Ftue;
using Oravine.Game.Events.Expedition.States;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>The lessons of the shipped event, from the lobby's own badge on.</summary>
public sealed class ShippedLessonsTests
{
    [Fact]
    public void The_badge_leads_into_the_expedition_and_its_first_obstacle()
    {
        using var game = new TestGame { Level = 50, Date = new(2027, 2, 8), HasExpedition = true };
        game.Backend.Edit("calendar", calendar => calendar["events"]!["expedition"]!["data"]!["config"]!["settings"]!["isExpFtueEnabled"] = true);
        game.Start();
        game.PressWhenReady("Expedition badge");
        game.RunUntil(() => game.Get<ExpeditionStateModel>().CurrentState == ExpeditionState.IDLE && game.IsVisible("Explorer"));
        Read("ExpeditionScreenIntro");
        game.RunUntil(() => game.IsVisible("Tooltip"));
        Read("FirstObstacleInteraction");

        game.PressWhenReady("Tooltip/Go");
        game.RunUntil(() => game.Get<ExpeditionStateModel>().CurrentState == ExpeditionState.INTERACTION);

        void Read(string lesson)
        {
            game.RunUntil(() => game.IsVisible("Expedition lesson"));
            game.Run(1);
            game.PressAt(40, 40);
            game.RunUntil(() => game.Get<IExpeditionTutorialDataModel>().LastCompletedStep == FtueStepExtensions.FromString(lesson));
        }
    }
}
