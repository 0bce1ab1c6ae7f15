using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames.Views.PowerBoost;

namespace Oravine.Game.Events.MergeGames.Looks;

/// <summary>The button of the multiplier, and what tells of it.</summary>
internal static class BoostLooks
{
    // From the middle of the words to the button, which stands below them.
    private const float WayToButton = 210;

    public static MergeChainMultiplierButtonView Button(float height)
    {
        MergeChainMultiplierButtonView? view = null;
        var button = new SmallButton("x{0}", () => view!.OnClick(), Tone.Violet, "icons/energy") { Name = "Multiplier", Size = new(220, height) };
        button.Face.Scale = new(1.2f);
        return view = button.With(new MergeChainMultiplierButtonView(button.Label)
        {
            FeatureToggleOnScenario = button.Plays(_ => button.Active = true), FeatureToggleOffScenario = button.Plays(_ => button.Active = false),
        });
    }

    public static MergeChainMultiplierBannerControllerView Banner()
    {
        var text = new LocalizedText(Text.Of("MERGE_BOOST_BANNER"), "Text") { Inset = new(36, 36, 0, 8), Style = Lettering.On(Tone.Violet, 44) };
        var strip = new Plate(new(Tone.Violet) { Radius = 40, Lip = 10, Drop = 6, Blur = 8 }, "Boost strip") { Inset = default, Active = false, Content = [text] };
        var on = strip.Plays(_ => strip.Active = true);
        on.Add(_ => strip.PopIn());
        return new Slot("Boost banner") { Size = new(560, 84), Content = [strip] }.With(new MergeChainMultiplierBannerControllerView(text)
        {
            BannerOnScenario = on, BannerOffScenario = strip.Plays(_ => strip.Active = false),
        });
    }

    public static MergeChainPowerBoostTooltipView Tooltip()
    {
        var amount = new LocalizedText("x2", "New multiplier") { Size = new(200, 130), Anchor = Side.Left, Offset = new(120, 0), Style = Lettering.Edged(92) };
        var item = new Picture(name: "Item") { Size = new(130), Anchor = Side.Left, Offset = new(104, 0), KeepShape = true };
        var text = new Label(name: "Text") { Inset = new(196, 36, 20, 30), Style = Lettering.Plain(38) with { Wrap = true }, Color = Palette.Plum };
        var pointer = new Plate(new(Palette.Paper) { Radius = 14 }, "Pointer") { Size = new(64), Anchor = Side.Bottom, Offset = new(WayToButton, 14), EulerAngles = new(0, 0, 45) };
        var bubble = new Plate(Moulds.Bubble, "Boost bubble") { Inset = default, Active = false, Content = [pointer, amount, item, text] };
        return new Slot("Boost tooltip") { Size = new(620, 210), CatchesTaps = false, Content = [bubble] }.With(new MergeChainPowerBoostTooltipView(amount, item)
        {
            ShowPowerBoostUnlockScenario = Tell("MERGE_BOOST_UNLOCK", showsItem: true, showsAmount: false),
            ShowPowerBoostActiveScenario = Tell("MERGE_BOOST_ACTIVE", showsItem: false, showsAmount: false),
            ShowPowerBoostHigherScenario = Tell("MERGE_BOOST_HIGHER", showsItem: false, showsAmount: true),
        });

        Scenario Tell(string key, bool showsItem, bool showsAmount)
        {
            var scenario = bubble.Plays(_ =>
            {
                Tweens.Kill(bubble);
                (bubble.Active, item.Active, amount.Active, text.Text) = (true, showsItem, showsAmount, Text.Of(key));
                text.Inset = text.Inset with { Left = showsItem || showsAmount ? 196 : 40 };
            });
            scenario.Add(_ => bubble.PopIn());
            scenario.Add(_ => Tween.Call(2.2f).Of(bubble));
            scenario.Add(_ => bubble.PopOut());
            scenario.Add(_ => bubble.Active = false);
            return scenario;
        }
    }
}
