namespace Oravine.Game.Interface.Widgets.Effects;

public enum Channel
{
    Red = 0,
    Green = 1,
    Blue = 2,
    Alpha = 3,
    All = 4,
}

/// <summary>Draws a part of its picture's colour by lot when it first appears.</summary>
public sealed class RandomizeImageColor(Channel randomizeChannel) : Component
{
    protected override void OnStart()
    {
        if (Get<Picture>() is not { } image)
            return;
        image.Color = randomizeChannel switch
        {
            Channel.Red => image.Color with { R = Dice.Float() },
            Channel.Green => image.Color with { G = Dice.Float() },
            Channel.Blue => image.Color with { B = Dice.Float() },
            Channel.Alpha => image.Color with { A = Dice.Float() },
            _ => new(Dice.Float(), Dice.Float(), Dice.Float(), Dice.Float()),
        };
    }
}
