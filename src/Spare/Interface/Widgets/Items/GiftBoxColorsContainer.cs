namespace Oravine.Game.Interface.Widgets.Items;

/// <summary>The drawings of a gift box that can be opened: laid over each other, the parts make the whole one.</summary>
public sealed record GiftBoxParts(string Name)
{
    public string TopPartSprite => $"gift-boxes/{Name}-top";

    public string BottomPartSprite => $"gift-boxes/{Name}-bottom";

    public string BackPartSprite => $"gift-boxes/{Name}-back";

    public string CompletePartSprite => $"gift-boxes/{Name}";
}

/// <summary>Gives all parts of a gift box the same colour, and each new box another one.</summary>
public sealed record GiftBoxColorsContainer(IReadOnlyList<GiftBoxParts> GiftBoxPartses)
{
    public static GiftBoxColorsContainer DefaultGiftBoxContainer { get; set; } = new([new("red"), new("blue"), new("green"), new("violet")]);

    public static int CurrentColor { get; set; }

    public static GiftBoxParts Current => DefaultGiftBoxContainer.GiftBoxPartses[CurrentColor % DefaultGiftBoxContainer.GiftBoxPartses.Count];

    public static void PutRandomColor() => CurrentColor = Dice.Int(0, DefaultGiftBoxContainer.GiftBoxPartses.Count);
}
