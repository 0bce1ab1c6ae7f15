namespace Oravine.Game.Base.PlayerData;

public sealed class TutorialDataModel : DataModel
{
    public TutorialBoosterData tutorialBoosterData = new();
    public TutorialBoosterDataConfig tutorialBoosterDataConfig = new();
}

/// <summary>The boosters that the player has used once. The names are older than the boosters' own.</summary>
public sealed class TutorialBoosterData
{
    public bool firstSuperUndoOrHintUsed;
    public bool firstUndoUsed;
    public bool firstShuffleUsed;
}

public sealed class TutorialBoosterDataConfig
{
    public bool isBoosterTutorialOpen;
}

/// <summary>Whether boosters are explained, and which the player knows.</summary>
public sealed class TutorialData : BaseData<TutorialDataModel, TutorialData>
{
    public static bool IsBoosterTutorialOpen
    {
        get => TutorialBoosterDataConfig.isBoosterTutorialOpen;
        set => Set(ref TutorialBoosterDataConfig.isBoosterTutorialOpen, value);
    }

    public static TutorialBoosterData TutorialBoosterData { get => Model.tutorialBoosterData; set => Set(ref Model.tutorialBoosterData, value); }

    public static TutorialBoosterDataConfig TutorialBoosterDataConfig
    {
        get => Model.tutorialBoosterDataConfig;
        set => Set(ref Model.tutorialBoosterDataConfig, value);
    }
}
