/*
 * Checks text effects by the corner points and alphas of the letters they change. Show puts a text
 * renderer and an effect on the stage and hands out the letter layout, which tests read again
 * after stepping the host. Each test makes its own host before it calls Show. The last test needs
 * no letters: it follows the tween of a loading circle.
 */
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Tests.Interface;

public class TextEffectTests
{
    private static T Show<T>(string text, T effect, out TextLayout letters) where T : Component
    {
        // Wide enough to keep the long rows of letters on one line, as a line break would spoil
        // the heights compared here.
        var renderer = new TextRenderer { Text = text, Size = new(4000, 200) };
        letters = renderer.Letters;
        Stage.Add(new SceneObject("text") { renderer, effect });
        return effect;
    }

    /// <summary>
    /// Points 0 and 2 are opposite corners, so their mean is the centre even of a letter that has
    /// been turned.
    /// </summary>
    private static Vector3 Middle(in TextCharacter letter) => (letter.Points[0] + letter.Points[2]) / 2;

    [Fact]
    public void Letters_pop_up_one_after_the_other_and_end_on_the_curve()
    {
        using var host = new HeadlessHost();
        var effect = Show("", new TmpPopInEffect { CurveScale = 10 }, out var letters);
        host.Step();
        effect.StartWithString("Well done!");
        Assert.Equal(0.7f, effect.GetAnimationDuration(), 4);

        host.Run(0.1);
        Assert.Equal(1, letters.Characters[0].Colors[0].A);
        Assert.Equal(0, letters.Characters[9].Colors[0].A);
        Assert.InRange((letters.Characters[9].Points[2] - letters.Characters[9].Points[0]).Length(), 0, 0.1f);

        // Together with the 0.1 before, 0.8 seconds have passed, more than the 0.7 the animation
        // takes.
        host.Run(0.7);
        Assert.Equal(1, letters.Characters[9].Colors[0].A);
        Assert.True(Middle(letters.Characters[3]).Y > Middle(letters.Characters[0]).Y + 5);
        Assert.Empty(Tweens.Playing);

        // A second run is cut off after 0.1 seconds: Clear has to end its tweens as well as empty
        // the text.
        effect.PlayPopInAnimation();
        host.Run(0.1);
        effect.Clear();
        Assert.Equal("", letters.Shown);
        Assert.Equal(1, letters.Color.A);
        Assert.Empty(Tweens.Playing);
    }

    [Fact]
    public void Curved_text_is_highest_at_its_quarters_and_follows_new_text()
    {
        using var host = new HeadlessHost();
        var effect = Show(new string('o', 41), new CurvedText(), out var letters);
        // Read before the first step, while the letters still stand where the layout put them.
        var level = Middle(letters.Characters[0]).Y;
        host.Step();
        Assert.Equal(10, effect.CurveScale);
        // Of the letters 0 to 40, number 10 is at a quarter and number 20 in the middle. A height
        // of 20 at scale 10 means that the curve peaks at 2.
        Assert.Equal(20, Middle(letters.Characters[10]).Y - level, 0.2f);
        Assert.Equal(0, Middle(letters.Characters[20]).Y - level, 0.2f);
        // On a rising part of the curve letters lean to the left.
        Assert.True(letters.Characters[5].Points[1].X < letters.Characters[5].Points[0].X);

        letters.Text = new string('o', 81);
        host.Step();
        // Letter 20 was in the middle of 41 letters, at height 0; among 81 it is at the first
        // quarter and has to rise to 20.
        Assert.Equal(20, Middle(letters.Characters[20]).Y - level, 0.2f);
    }

    [Fact]
    public void A_curve_holds_while_it_is_enabled_and_can_span_the_whole_place()
    {
        using var host = new HeadlessHost();
        var effect = Show(new string('o', 41), new BetterCurveText { CurveScale = 10 }, out var letters);
        host.Step();
        var level = Middle(letters.Characters[0]).Y;
        Assert.Equal(20, Middle(letters.Characters[10]).Y - level, 0.2f);
        effect.Enabled = false;
        letters.Text = new string('o', 81);
        host.Step();
        // While enabled, the effect would lift this letter by 20, as it is at a quarter of the new
        // text.
        Assert.Equal(level, Middle(letters.Characters[20]).Y, 0.2f);

        // In the middle of a place so wide, a short text is at the bottom of the curve.
        Show("oo", new BetterCurveText { CurveScale = 10, UseRectBounds = true }, out var wide);
        Show("oo", new BetterCurveText { CurveScale = 0 }, out var flat);
        // Both texts get the same area, so only the curve can make their heights differ.
        wide.Area = flat.Area = new(-4000, -500, 8000, 1000);
        host.Step();
        Assert.Equal(Middle(flat.Characters[0]).Y, Middle(wide.Characters[0]).Y, 0.5f);
    }

    [Fact]
    public void Perspective_shrinks_the_far_edge_and_keeps_its_settings_in_their_ranges()
    {
        using var host = new HeadlessHost();
        var effect = Show("HHH\nHHH\nHHH", new TextPerspectiveEffect(), out var letters);
        letters.Area = new(-500, -500, 1000, 1000);
        // Taken before the effect has run, as the measure for the original size.
        var width = Width(0);
        host.Step();
        Assert.True(Width(0) > Width(1) && Width(1) > Width(2));
        // A negative strength swaps the edges. No frame is stepped after the setters, so they have
        // to change the letters at once.
        effect.SetPerspectiveStrength(-1);
        Assert.True(Width(0) < Width(1) && Width(1) < Width(2));
        effect.SetPerspectiveStrength(0);
        // Without perspective all that is left is an even enlargement, here by 1.2.
        Assert.Equal(width * 1.2f, Width(2), 0.01f);

        effect.SetFrontSize(5);
        effect.SetBackSize(0);
        effect.SetFontSize(500);
        // Values out of range are clamped: 5 to 2, 0 to 0.01 and 500 to 100.
        Assert.Equal((2, 0.01f, 100), (effect.FrontSize, effect.BackSize, effect.FontSize));
        effect.ResetToOriginal();
        Assert.Equal(width, Width(2), 0.01f);

        float Width(int line)
        {
            var all = letters.Characters;
            return all[line * 3 + 2].Points[3].X - all[line * 3].Points[0].X;
        }
    }

    [Fact]
    public void The_loading_circle_turns_once_however_often_it_is_shown_and_while_time_stands_still()
    {
        using var host = new HeadlessHost();
        var circle = new LoadingCircle();
        var root = new SceneObject("circle") { circle };
        Stage.Add(root);
        host.Clock.Scale = 0;
        circle.Activate();
        circle.Activate();
        Assert.Single(Tweens.Playing);
        // The clock's scale is 0, so the circle can only turn if its tween ignores scaled time.
        host.Run(3.75);
        Assert.Equal(90, root.EulerAngles.Z, 2f);
        circle.Deactivate();
        Assert.Empty(Tweens.Playing);
    }
}
