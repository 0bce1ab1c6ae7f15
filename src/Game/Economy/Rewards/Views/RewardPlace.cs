namespace Oravine.Game.Economy.Rewards.Views;

/// <summary>The room that a layout gives to one reward: a square, and more where an amount below a small picture needs it.</summary>
internal sealed class RewardPlace : Element
{
    private readonly float _side;

    public RewardPlace(float side) : base("Reward")
    {
        (_side, Size, MinSize) = (side, new(side), new(side));
        FitWidth = FitHeight = RewardFace.IsSmall(side);
    }

    protected override Extent MeasureContent(Axis axis)
    {
        if (ShownAmount is not { } amount)
            return new(_side, _side);
        if (axis == Axis.Vertical)
            return new(_side, RewardFace.HeightOf(_side));
        var width = amount.Letters.PreferredWidth * RewardTemplates.SmallestAmount / amount.Style.Size;
        return new(_side, MathF.Max(_side, MathF.Ceiling(width)));
    }

    private Label? ShownAmount
    {
        get
        {
            for (var i = 0; i < Children.Count; i++)
            {
                if (Children[i] is RewardFace { Active: true, ShownAmount: { } amount })
                    return amount;
            }

            return null;
        }
    }
}
