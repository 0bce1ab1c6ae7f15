using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;

namespace Oravine.Game.Play.Boosters.PreLevel.SideViews;

/// <summary>Explains the helpers that can be taken along, one after the other. A tap anywhere closes it.</summary>
public sealed class PreBoosterInfoPopUp : UnfoldingInfoPopUp
{
    public const string Name = "PreBoosterInfoPopUp";

    private const float StepSeconds = 0.25f;

    public override string GetName() => Name;

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var (popUp, dim) = (new PreBoosterInfoPopUp(), new Dim());
        dim.Clicked += popUp.OnExitButtonDown;
        Element[] steps = [new Headline(Text.Of("PREBOOSTER_INFO_TITLE")), .. PreboosterConfig.Kinds.Select(Card), new Label(Text.Of("PREBOOSTER_INFO_TAP")) { Style = Lettering.Edged(56) }];
        foreach (var (index, step) in steps.Index())
            step.Add(new QiroPassInfoPopUpElement { StartTime = index * StepSeconds });
        return new Slot(Name) { Inset = default, Content = [new Valley(), dim, new Column(64) { Content = [.. steps] }, popUp] };
    }

    private static Element Card(PreBoosterKind kind)
    {
        var key = $"PREBOOSTER_{kind.ToString().ToUpperInvariant()}";
        return new Plate(Moulds.Card, $"{kind}")
        {
            Size = new(940, 320),
            Content =
            [
                new Picture(GiftLook.IconOf(new(1, (int)kind, GiftType.NewPrebooster))) { Size = new(230), Shadow = 10 }.At(Side.Left, 36, 6),
                new Label(Text.Of(key)) { Inset = new(300, 36, 34, 210), Style = Lettering.Title with { Align = TextAlign.Left }, Color = Palette.Caption },
                new Label(Text.Of($"{key}_TEXT")) { Inset = new(300, 36, 110, 40), Style = Lettering.Body with { Align = TextAlign.Left }, Color = Palette.Plum },
            ],
        };
    }
}
