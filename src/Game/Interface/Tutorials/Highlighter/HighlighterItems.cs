using Oravine.Game.Base.Kits.GameItems;

namespace Oravine.Game.Interface.Tutorials.Highlighter;

/// <summary>A tutorial of the highlighter.</summary>
public sealed record TutorialData : GameItem
{
    public const string Table = "Tutorial/TutorialData";

    /// <summary>A note for authors.</summary>
    public string Explanation { get; init; } = "";

    /// <summary>The ids of its steps, in their order.</summary>
    public required List<int> Steps { get; init; }

    public IReadOnlyList<TutorialStepData> TutorialStepDatas => [.. Steps.Select(TutorialStepData.GetTutorialStepData).OfType<TutorialStepData>()];

    public static TutorialData? GetTutorialDataWithId(int id) => GameItemManager.GetGameItem<TutorialData>(Table, id);

    public static bool IsTutorialCompleted(int tutorialId) => Preferences.Current.GetBool(KeyOf(tutorialId));

    public static void SetIsTutorialCompleted(int tutorialId, bool value) => Preferences.Current.Set(KeyOf(tutorialId), value);

    private static string KeyOf(int tutorialId) => $"isTutorialCompleted_{tutorialId}";
}

/// <summary>One step of the highlighter: where its parts stand, and what they show.</summary>
public sealed record TutorialStepData : GameItem
{
    public const string Table = "Tutorial/TutorialStepData";

    /// <summary>The seconds before the step is seen.</summary>
    public float Delay { get; set; }

    /// <summary>A note for authors.</summary>
    public string Explanation { get; set; } = "";

    public AnchoredData HoleAnchoredData { get; set; } = new();

    public AnchoredData HandAnchoredData { get; set; } = new();

    public AnchoredData TextAnchoredData { get; set; } = new();

    /// <summary>The key of a text, or the words themselves.</summary>
    public string HintText { get; set; } = "";

    /// <summary>Without one the picture of the step before stays.</summary>
    public string? Sprite { get; set; }

    /// <inheritdoc cref="Sprite"/>
    public string? CursorSprite { get; set; }

    public static TutorialStepData? GetTutorialStepData(int id) => GameItemManager.GetGameItem<TutorialStepData>(Table, id);

    public static AnchoredData RectTransformToAnchoredData(Element rectTransform) => new()
    {
        AnchoredPivot = rectTransform.Pivot, AnchoredPosition = rectTransform.Offset, Size = rectTransform.Size,
        AnchoredMax = rectTransform.AnchorMax, AnchoredMin = rectTransform.AnchorMin,
    };

    public void SaveData(Element holeRectTransform, Element handRectTransform, Element textRectTransform, string tutorialText, string? sprite, string? cursorSprite)
    {
        HoleAnchoredData = RectTransformToAnchoredData(holeRectTransform);
        HandAnchoredData = RectTransformToAnchoredData(handRectTransform);
        TextAnchoredData = RectTransformToAnchoredData(textRectTransform);
        (HintText, Sprite, CursorSprite) = (tutorialText, sprite, cursorSprite);
    }
}

/// <summary>The placement of an element; unless it says otherwise, from the middle of the display.</summary>
public sealed record AnchoredData
{
    public Vector2 AnchoredPosition { get; init; }

    public Vector2 AnchoredPivot { get; init; } = Side.Center;

    public Vector2 AnchoredMax { get; init; } = Side.Center;

    public Vector2 AnchoredMin { get; init; } = Side.Center;

    public Vector2 Size { get; init; }
}
