namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>What the game teaches on its boards.</summary>
public sealed record TutorialSettings
{
    /// <summary>The lessons of each tutorial, by its address.</summary>
    public required Dictionary<string, List<Lesson>> Tutorials { get; init; }

    public static TutorialSettings Load() => SettingsFile.Load<TutorialSettings>("tutorials");
}

/// <summary>One thing to tell. Texts are keys.</summary>
public sealed record Lesson
{
    public string? Title { get; init; }

    public required string Text { get; init; }

    /// <summary>Stands beside the text.</summary>
    public string? Picture { get; init; }

    /// <summary>What is shown in the light: see <see cref="TutorialTargets"/>.</summary>
    public string? Target { get; init; }

    /// <summary>What is in the light as well, if it has to do with the first and stands higher or lower.</summary>
    public string? OtherTarget { get; init; }

    public LessonEnd Until { get; init; }

    /// <summary>For so long a tap beside it doesn't end it. Its button does.</summary>
    public float SecondsToRead { get; init; }
}

/// <summary>What the player does to go on.</summary>
public enum LessonEnd
{
    /// <summary>Reads it, and taps anywhere. The board waits.</summary>
    Read,

    /// <summary>Sends the shooter in the light. Nothing else can be tapped.</summary>
    Placed,

    /// <summary>Plays on, with anything: the lesson goes with the next shooter, and costs no tap of its own.</summary>
    PlayedOn,
}
