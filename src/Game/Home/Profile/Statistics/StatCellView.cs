/*
 * Shows one statistic as a card with icon, number and label, and finds the words for labels. Show
 * fills the cell and may be called again with other values. The label goes through
 * UserStatsDisplayText, which prefers a localization key and otherwise uses the default text or
 * words made from the statistic's name.
 */
using System.Text;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Home.Profile.Statistics;

/// <summary>One figure with its icon and its label.</summary>
public sealed class StatCellView : Element
{
    public static readonly Vector2 CellSize = new(276, 176);

    private readonly Picture _icon = new() { Dock = Side.TopLeft, Offset = new(20, -18), Size = new(84), Shadow = 5 };

    private readonly LocalizedText _value = new(name: "Value")
    {
        Dock = Side.TopRight, Offset = new(-16, -22), Size = new(150, 76), Color = Palette.Plum, Style = Lettering.OneLine(60, FontWeight.Black),
    };

    private readonly LocalizedText _label = new(name: "Label")
    {
        Dock = Side.Bottom, Offset = new(0, 24), Size = new(248, 44), Color = Palette.Lilac, Style = Lettering.OneLine(33),
    };

    public StatCellView() : base("Figure") => Content = [new Plate(Moulds.Card) { Inset = default, Content = [_icon, _value, _label] }];

    public void Show(string statName, UserStatsCellConfig? config, string? icon, int value)
    {
        // Switched both ways, so that a cell used again for a statistic without an icon does not
        // show the earlier one.
        _icon.Active = icon != null;
        if (icon != null)
            _icon.Art = icon;
        UserStatsDisplayText.Apply(_label, config?.LabelKey, config?.DefaultLabel, statName);
        _value.SetNonLocalizedText(value == 0 ? "-" : Localisation.Number(value));
    }
}

/// <summary>Words for figures that have no text of their own.</summary>
public static class UserStatsDisplayText
{
    public static void Apply(LocalizedText text, string? localizationKey, string? defaultText, string dataKey)
    {
        // Needed in both cases: the words are the whole text without a key, and are passed along
        // as the default with one.
        var words = string.IsNullOrEmpty(defaultText) ? FromKey(dataKey) : defaultText;
        if (string.IsNullOrEmpty(localizationKey))
            text.SetNonLocalizedText(words);
        else
            text.SetLocalization(localizationKey, words);
    }

    /// <summary>"maxWinStreak" reads "Max Win Streak".</summary>
    public static string FromKey(string key)
    {
        var text = new StringBuilder();
        for (var i = 0; i < key.Length; i++)
        {
            // A space goes in only where a capital follows something else, so a run of capitals
            // stays together: "totalXPGained" gives "Total XPGained".
            if (i > 0 && char.IsUpper(key[i]) && !char.IsUpper(key[i - 1]))
                text.Append(' ');
            // The invariant form makes a leading "i" an "I" under Turkish settings too.
            text.Append(i == 0 ? char.ToUpperInvariant(key[i]) : key[i]);
        }

        return text.ToString();
    }
}
