namespace Oravine.Game.Economy.Rewards.Views;

/// <summary>What a wrapper changes about the picture and the amount of its view.</summary>
public sealed record RewardTextAttributes
{
    public bool IsWithDisableImages { get; init; }

    public bool IsOverrideRewardImageAttributes { get; init; }

    public Vector2 RewardImageSize { get; init; } = new(100);

    public bool IsOverrideRewardTextAttributes { get; init; }

    public float RewardTextMaxFontSize { get; init; } = 55;

    public float RewardTextRectHeight { get; init; } = 70;

    public float RewardTextRectWidth { get; init; } = 202;

    public float RewardTextLocalYPos { get; init; }

    /// <summary>The amount stands below the picture on white or cream, where plain dark letters read best.</summary>
    public bool IsOnPaper { get; init; }

    internal void ApplyTo(SceneObject view)
    {
        if (view.GetBelow<Picture>(inactive: true) is { } image)
        {
            image.Active = !IsWithDisableImages;
            if (IsOverrideRewardImageAttributes)
                (image.IgnoreLayout, image.Anchor, image.Size) = (true, image.Anchor, RewardImageSize);
        }

        foreach (var label in view.GetAllBelow<Label>(inactive: true))
        {
            if (IsOnPaper)
                (label.Style, label.Color) = (label.Style with { Material = TextMaterial.Plain }, Palette.Plum);
            if (!IsOverrideRewardTextAttributes)
                continue;

            label.IgnoreLayout = true;
            label.Style = label.Style with { Size = RewardTextMaxFontSize };
            (label.Anchor, label.Size) = (label.Anchor with { Y = 0.5f }, new(RewardTextRectWidth, RewardTextRectHeight));
            label.Offset = label.Offset with { Y = RewardTextLocalYPos };
        }
    }
}
