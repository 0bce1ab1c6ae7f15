using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Boosters.SuperBooster;

public sealed class SuperBoosterModel : DataModel
{
    public Dictionary<string, SuperBooster> SuperBoosterByName = [];
}

/// <summary>A booster that levels won one after another charge.</summary>
public sealed class SuperBooster
{
    public int LevelWinStreak { get; set; }

    public int LevelsToActivate { get; set; }

    public bool Unlocked { get; set; }

    /// <summary>It is charged.</summary>
    public bool IsActivated { get; set; }

    public bool IsLockedStateShown { get; set; }

    public bool EntryAnimationPlayed { get; set; }

    public Dictionary<string, bool>? TutorialStates { get; set; }

    public bool WasToggledOff { get; set; }
}

/// <summary>How far the player's super boosters are charged.</summary>
public sealed class SuperBoosterData : CloudSavedData<SuperBoosterModel, SuperBoosterData>;
