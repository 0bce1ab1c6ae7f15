using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.MiniGames;

/// <summary>What a game's own icon and pop-up show. Each game derives its own.</summary>
public record MiniGameBaseViewData
{
    /// <summary>Where its icon stands.</summary>
    public IconContainerType IconContainerType { get; set; } = IconContainerType.LobbyLeft;
}

/// <summary>What the icon of an event shows.</summary>
public sealed record MiniGameIconViewData : IIconData, ITimeData
{
    /// <summary>The event's.</summary>
    public string Id { get; set; } = "";

    public int Priority { get; set; }

    public BindableProperty<TimeSpan> TimeLeft { get; set; } = new();

    /// <summary>When the icon was made.</summary>
    public int StageIndex { get; set; }

    public MiniGameBaseViewData MiniGameViewData { get; set; } = new();

    public bool IsFirstActivation { get; set; }

    public IconContainerType ContainerType { get; set; } = IconContainerType.LobbyLeft;
}

/// <summary>What the pop-up of an event is opened with.</summary>
public sealed record MiniGamePopupViewData
{
    public MiniGamePopupViewData(
        string id, IMiniGameStagesController stagesController, IMiniGameCurrencyController currencyController, IMiniGameStrategy strategy,
        BindableProperty<TimeSpan> timeLeft, IMiniGameTutorialController tutorialController)
    {
        (Id, TimeLeft) = (id, timeLeft);
        (ShouldShowTutorial, IsFtueSeen) = (tutorialController.ShouldShowTutorial, tutorialController.IsFtueSeen());
        (StageIndex, CurrencyAmount) = (stagesController.StageIndex, currencyController.CurrencyAmount);
        (BaseViewData, StagesViewData) = (strategy.GetViewData(), stagesController.GetStagesViewData());
    }

    /// <summary>The event's.</summary>
    public string Id { get; }

    public int StageIndex { get; }

    public int CurrencyAmount { get; }

    public MiniGameStagesViewData StagesViewData { get; }

    /// <summary>The game's own share.</summary>
    public MiniGameBaseViewData BaseViewData { get; }

    public BindableProperty<TimeSpan> TimeLeft { get; }

    /// <summary>Whether the event has a tutorial, seen or not.</summary>
    public bool ShouldShowTutorial { get; }

    public bool IsFtueSeen { get; }

    public bool ShouldReturnToLobbyOnClose { get; set; } = true;

    /// <summary>For reports; the pop-up sets it.</summary>
    public string? PopupName { get; set; }

    /// <summary>What has opened it.</summary>
    public string? ImpressionSource { get; set; }
}

/// <summary>A row of the stage list. What shows it changes its marks in place.</summary>
public sealed record MiniGameStageViewData
{
    /// <summary>From 0.</summary>
    public int Index { get; init; }

    public int Goal { get; init; }

    public GenericRewardsData? Rewards { get; init; }

    public bool IsCompleted { get; set; }

    public bool IsClaimed { get; set; }

    public bool IsCurrentStage { get; set; }

    public string EventId { get; init; } = "";
}

public sealed record MiniGameStagesViewData(List<MiniGameStageViewData> Stages);
