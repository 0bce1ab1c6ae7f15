using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>The colours of the game. Screens take theirs from here.</summary>
public static class Palette
{
    public static readonly Color Night = Color.Hex("#2A1D4A");
    public static readonly Color Deep = Color.Hex("#3A2A5C");
    public static readonly Color Plum = Color.Hex("#4B3B86");
    public static readonly Color Violet = Color.Hex("#6C59B5");
    public static readonly Color Lilac = Color.Hex("#8272C4");
    public static readonly Color Haze = Color.Hex("#CFC2F3");
    public static readonly Color Mist = Color.Hex("#EAE3FD");
    public static readonly Color Paper = Color.Hex("#FBF8FF");
    public static readonly Color Cream = Color.Hex("#FFF1C9");
    public static readonly Color Umber = Color.Hex("#9A5F00");
    public static readonly Color Meadow = Color.Hex("#86D488");

    public static readonly Color Red = Color.Hex("#FF4D5E");
    public static readonly Color Yellow = Color.Hex("#FFC530");
    public static readonly Color Green = Color.Hex("#35C46A");
    public static readonly Color Blue = Color.Hex("#49B4FF");
    public static readonly Color Purple = Color.Hex("#9A6BFF");
    public static readonly Color Pink = Color.Hex("#FF8AC4");
    public static readonly Color Orange = Color.Hex("#FF8A3D");
    public static readonly Color Ink = Color.Hex("#3A3350");

    /// <summary>Captions on a panel or a card.</summary>
    public static readonly Color Caption = Color.Hex("#2683DC");

    /// <summary>Captions that tell of a streak or a prize.</summary>
    public static readonly Color WarmCaption = Color.Hex("#D25F18");

    /// <summary>What lies between a pop-up and the screen behind it.</summary>
    public static readonly Color Dim = Color.Hex("#2E1C6B").WithAlpha(0.76f);

    /// <summary>The shadow of things that stand above the ground.</summary>
    public static readonly Color Shade = Deep.WithAlpha(0.22f);
}
