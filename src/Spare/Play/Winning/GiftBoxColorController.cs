using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Game.Play.Winning;

public enum GiftBoxPart
{
    Top = 0,
    Complete = 1,
    Bottom = 2,
    Back = 3,
}

/// <summary>Gives a part of a gift box the colour that all boxes have now.</summary>
public sealed class GiftBoxColorController(Picture image, GiftBoxPart partType) : Component
{
    public void UpdateSprite()
    {
        var box = GiftBoxColorsContainer.Current;
        image.Art = partType switch
        {
            GiftBoxPart.Top => box.TopPartSprite,
            GiftBoxPart.Complete => box.CompletePartSprite,
            GiftBoxPart.Bottom => box.BottomPartSprite,
            GiftBoxPart.Back => box.BackPartSprite,
            _ => null,
        };
    }

    protected override void OnStart() => UpdateSprite();
}
