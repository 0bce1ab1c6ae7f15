namespace Oravine.Engine.Tests.Text;

public class LocalisationTests
{
    [Fact]
    public void A_label_with_a_key_follows_the_language()
    {
        using var host = new HeadlessHost();
        var texts = new Dictionary<string, string> { ["LEFT"] = "noch {0}" };
        var layout = new TextLayout { Text = Engine.Text.Text.Of("LEFT", "{0} left", 3) };
        Assert.Equal("3 left", layout.Shown);

        Localisation.Override = texts.GetValueOrDefault;
        Localisation.Language = "de";
        Assert.Equal("noch 3", layout.Shown);

        texts["LEFT"] = "{1} broken";
        Localisation.NotifyChanged();
        Assert.Equal("{0} left", layout.Shown);
        Assert.Contains(host.Logged, line => line.Text.Contains("LEFT"));
    }

    [Theory]
    [InlineData("en", "1,234,567")]
    [InlineData("de", "1.234.567")]
    [InlineData("no such language", "1,234,567")]
    public void Numbers_are_grouped_as_the_language_does(string language, string expected)
    {
        using var host = new HeadlessHost();
        Localisation.Language = language;
        Assert.Equal(expected, Localisation.Number(1234567));
    }

    [Fact]
    public void A_row_makes_room_for_the_words_of_another_language()
    {
        using var host = new HeadlessHost();
        var label = new Label(Engine.Text.Text.Of("GO", "Go"));
        Stage.Add(new Row { Content = [label] });
        host.Step();
        var width = label.Rect.Width;

        Localisation.Override = key => key == "GO" ? "Weiterspielen" : null;
        Localisation.NotifyChanged();
        host.Step();
        Assert.True(label.Rect.Width > 3 * width);
    }
}
