/*
 * Guards the game's colours against being mistaken for one another, for usual eyes and for two
 * kinds of colour-blind ones. `Seen` turns a colour into what such an eye receives, as lightness
 * and two colour axes, and `Distance` measures how far apart two of these look by CIEDE2000. The
 * formula is itself tested against known pairs, since the colour test is worth no more than its
 * measure.
 */
using Oravine.Game.Puzzle.Model.Configuration;

namespace Oravine.Game.Tests.Puzzle.Model;

/// <summary>One man in twelve sees red and green alike, and nothing but their colour tells blocks apart.</summary>
public sealed class ColorSightTests
{
    // Below this, two colours side by side are easily taken for one.
    private const double LeastDistance = 15;

    // What reaches an eye without its red or its green receptors, in linear light.
    private static readonly Dictionary<string, double[]> Eyes = new()
    {
        ["usual"] = [1, 0, 0, 0, 1, 0, 0, 0, 1],
        ["without red"] = [0.152286, 1.052583, -0.204868, 0.114503, 0.786281, 0.099216, -0.003882, -0.048116, 1.051998],
        ["without green"] = [0.367322, 0.860646, -0.227968, 0.280085, 0.672501, 0.047413, -0.011820, 0.042940, 0.968881],
    };

    /// <summary>
    /// `TakeWhile` pairs each colour only with those before it, so a pair comes up once per eye and
    /// a colour is never compared with itself. Each pair that is too close becomes a line of text,
    /// and the failed `Assert.Empty` shows which colours to change.
    /// </summary>
    [Fact]
    public void Any_two_colours_of_a_board_can_be_told_apart_by_every_eye()
    {
        var colors = VedevIvuveConfiguration.Load().ColorConfiguration.Colors.SelectMany(shooter => shooter.ColorsGroup).ToList();
        Assert.Empty(
            from eye in Eyes
            from one in colors
            from other in colors.TakeWhile(color => color != one)
            let distance = Distance(Seen(one.ReferenceColor, eye.Value), Seen(other.ReferenceColor, eye.Value))
            where distance < LeastDistance
            select $"{one.PixelColorId} and {other.PixelColorId} are {distance:0.0} apart for eyes of the kind '{eye.Key}'");
    }

    /// <summary>Pairs that were published to try the formula with.</summary>
    [Theory]
    [InlineData(50, 2.6772, -79.7751, 50, 0, -82.7485, 2.0425)]
    [InlineData(50, 2.5, 0, 73, 25, -18, 27.1492)]
    [InlineData(22.7233, 20.0904, -46.694, 23.0331, 14.973, -42.5619, 2.0373)]
    public void The_distance_is_that_of_CIEDE2000(double l1, double a1, double b1, double l2, double a2, double b2, double distance)
        => Assert.Equal(distance, Distance((l1, a1, b1), (l2, a2, b2)), 0.0001);

    /// <summary>Lightness, and the place between green and red and between blue and yellow.</summary>
    private static (double L, double A, double B) Seen(Color color, double[] eye)
    {
        // The eye matrices hold for linear light, so the stored curve has to be undone before they
        // are applied.
        double[] light = [Linear(color.R), Linear(color.G), Linear(color.B)];
        // Each matrix is stored row by row, three numbers to a row. Results can leave the range:
        // pure green without red receptors gives 1.052583 in the first row, which is cut to 1.
        double Part(int row) => Math.Clamp(eye[3 * row] * light[0] + eye[3 * row + 1] * light[1] + eye[3 * row + 2] * light[2], 0, 1);
        var (r, g, b) = (Part(0), Part(1), Part(2));
        // Dividing by the sum of the row's weights, here 0.95047, gives white exactly 1. White
        // therefore comes out with lightness 116 - 16 = 100 and 0 on both colour axes.
        var x = Bend((0.4124564 * r + 0.3575761 * g + 0.1804375 * b) / 0.95047);
        var y = Bend(0.2126729 * r + 0.7151522 * g + 0.0721750 * b);
        var z = Bend((0.0193339 * r + 0.1191920 * g + 0.9503041 * b) / 1.08883);
        return (116 * y - 16, 500 * (x - y), 200 * (y - z));
    }

    /// <summary>
    /// Undoes the sRGB curve for a part between 0 and 1, which is a straight line near black and a
    /// power above it.
    /// </summary>
    private static double Linear(double part) => part <= 0.04045 ? part / 12.92 : Math.Pow((part + 0.055) / 1.055, 2.4);

    /// <summary>
    /// Cube root with a straight piece near zero. The two meet at 216/24389, where both give 6/29.
    /// The `.0` matters: between integers that division would be 0.
    /// </summary>
    private static double Bend(double part) => part > 216 / 24389.0 ? Math.Cbrt(part) : (24389 / 27.0 * part + 16) / 116;

    private static double Distance((double L, double A, double B) one, (double L, double A, double B) other)
    {
        // Grows from 0 for grey towards 1 for strong colours, passing one half at a chroma of 25.
        static double Far(double chroma) => Math.Sqrt(Math.Pow(chroma, 7) / (Math.Pow(chroma, 7) + Math.Pow(25, 7)));
        static double Cos(double degrees) => Math.Cos(double.DegreesToRadians(degrees));

        // Widens the green to red axis by half for greys and hardly at all for strong colours.
        var stretch = 1.5 - Far((double.Hypot(one.A, one.B) + double.Hypot(other.A, other.B)) / 2) / 2;
        var (c1, c2) = (double.Hypot(one.A * stretch, one.B), double.Hypot(other.A * stretch, other.B));
        var h1 = (double.RadiansToDegrees(Math.Atan2(one.B, one.A * stretch)) + 360) % 360;
        // Folds the difference of hues into -180 to 180, the short way round: from 350 to 10
        // degrees is -340, which becomes 20.
        var turn = Math.IEEERemainder(double.RadiansToDegrees(Math.Atan2(other.B, other.A * stretch)) - h1, 360);
        // The mean hue lies half a turn on from the first: 350 + 20 / 2 = 360, which wraps to 0.
        // If either colour is grey, the hue term below is zero and `h` has no effect on the
        // result.
        var (l, c, h) = ((one.L + other.L) / 2, (c1 + c2) / 2, (h1 + (c1 * c2 == 0 ? turn : turn / 2) + 360) % 360);

        var hues = 1 - 0.17 * Cos(h - 30) + 0.24 * Cos(2 * h) + 0.32 * Cos(3 * h + 6) - 0.20 * Cos(4 * h - 63);
        // A difference in lightness counts in full around 50 and less towards black and white; at
        // 100 it is divided by about 1.75.
        var lightness = (other.L - one.L) / (1 + 0.015 * Math.Pow(l - 50, 2) / Math.Sqrt(20 + Math.Pow(l - 50, 2)));
        var chroma = (c2 - c1) / (1 + 0.045 * c);
        var hue = 2 * Math.Sqrt(c1 * c2) * Math.Sin(double.DegreesToRadians(turn / 2)) / (1 + 0.015 * c * hues);
        // Matters only for hues near 275, the blues, and fades quickly to either side. Chroma and
        // hue keep their signs because their product may add to the distance or take from it.
        var blues = -2 * Far(c) * Math.Sin(double.DegreesToRadians(60 * Math.Exp(-Math.Pow((h - 275) / 25, 2))));
        return Math.Sqrt(lightness * lightness + chroma * chroma + hue * hue + blues * chroma * hue);
    }
}
