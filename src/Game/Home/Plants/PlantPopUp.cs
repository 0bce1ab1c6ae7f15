/*
 * Fills a pop-up about one day's plant from a date. The template method Build lays out the fixed
 * pieces once, and Activate passes matching arguments on to Show, which looks up the plant and its
 * progress in QuestData and hands them to the title, the colours, the row of stages and the play
 * button. ShowPlant then chooses between a still picture, a growing one and a change from the
 * previous stage. The row and the plant read the same progress and the same animation flag, so
 * they tell the same story.
 */
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Calendar;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Game.Home.Plants;

/// <param name="dateTime">The day that the pop-up is about.</param>
/// <param name="playAnimations">Whether the latest day is seen to arrive.</param>
public sealed class PlantPopUpArguments(DateTime dateTime, bool playAnimations, bool isAllDaysCompleted) : ScreenArguments
{
    public DateTime DateTime { get; } = dateTime;

    public bool PlayAnimations { get; } = playAnimations;

    public bool IsAllDaysCompleted { get; } = isAllDaysCompleted;
}

/// <summary>The plant of the month, which grows with each day whose puzzle was solved.</summary>
public sealed class PlantPopUp : PopUp
{
    public const string Name = "PlantPopUp";

    private readonly Plate _view = new(new(Palette.Mist) { Radius = 60, Rays = Color.White.WithAlpha(0.7f), Outline = 10, OutlineColor = Color.White, Drop = 8, Blur = 10 }, "View")
    {
        Size = new(840, 470), Content = [new Plate(new(Color.Hex("#B4EC8C"), Palette.Green) { Radius = 60, Light = 6 }, "Meadow") { Inset = new(0, 0, 330, 0) }],
    };

    private readonly PlantController _plant = new() { Anchor = Side.Bottom, Offset = new(0, 16), Size = new(430) };
    private readonly PlantPopUpProgressController _progress = new();
    private readonly Label _description = MessageLayout.Message(Text.Of("PLANT_DESCRIPTION"));
    private readonly DailyQuestLobbyPlayButton _dailyQuestLobbyPlayButton = new();
    private Headline _headline = null!;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // Null or arguments of another type leave the content as it was.
        if (screenArguments is PlantPopUpArguments arguments)
            Show(arguments);
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var popUp = new PlantPopUp();
        popUp._view.Add(popUp._plant);
        var root = MessageLayout.Build(
            popUp, Name, Text.Of("PLANT_TULIP"), popUp.OnCloseButtonDown,
            popUp._view, popUp._progress, popUp._description, popUp._dailyQuestLobbyPlayButton.View);
        // The layout makes the headline, so it can be fetched once Build has returned the root.
        // Show writes to it and would fail on null without this line.
        popUp._headline = root.GetBelow<Panel>(inactive: true)!.Headline!;
        return root;
    }

    private void Show(PlantPopUpArguments arguments)
    {
        var plantId = QuestData.GetTargetPlantId(arguments.DateTime);
        var progress = QuestData.GetPlantProgressData(arguments.DateTime);
        // The plant id must have a container: the null check is waived here and the next line
        // already reads from it.
        var plant = PlantStagesContainer.GetPlantStagesContainer(plantId)!;
        _headline.Text = Text.Of(plant.PlantNameLocalizationId);
        // Copies the mould with new colours, so radius, rays and outline stay. Top and bottom get
        // the same colour, which leaves no gradient.
        _view.Mould = _view.Mould with { Top = plant.Background, Bottom = plant.Background };
        _progress.Initialize(plantId, progress, arguments.PlayAnimations);
        ShowPlant(plant, progress, arguments.PlayAnimations);
        _description.Active = !arguments.IsAllDaysCompleted;
        _dailyQuestLobbyPlayButton.Initialize();
        _dailyQuestLobbyPlayButton.UpdatePlayButton(arguments.DateTime, arguments.IsAllDaysCompleted);
    }

    private void ShowPlant(PlantStagesContainer plant, PlantProgressData progress, bool playAnimations)
    {
        var (stage, art) = (progress.currentStage, plant.GetPlantStageSprite(progress.currentStage));
        // A stage begins on the day whose puzzle completed the one before.
        var isNew = stage > 0 && PlantPopUpProgressController.GetProgressPointIndex(progress) == stage;
        // Say stage 2 was reached today: the bar to stage 3 is still empty, the index is 2 and the
        // plant changes from picture 1 to 2. A day later the index is 3, so picture 2 just grows.
        // Stage 0 is ruled out because it has no picture before it.
        if (!playAnimations)
            _plant.DisplayPlant(art);
        else if (isNew)
            _plant.GrowUp(plant.GetPlantStageSprite(stage - 1), art);
        else
            _plant.Grow(art);
    }
}
