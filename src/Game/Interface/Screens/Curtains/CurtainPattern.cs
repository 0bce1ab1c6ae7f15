namespace Oravine.Game.Interface.Screens.Curtains;

/// <summary>Toys in rows around its middle, as many as the display needs whatever its shape.</summary>
internal sealed class CurtainPattern(string[] icons, float step) : Element("Pattern")
{
    private const float ToySize = 130;
    private const float Tilt = 0.2f;

    protected override void Draw(Painter painter)
    {
        // It may stand at any angle, and up to two steps beside the middle.
        var reach = (int)(Display.Size.Length() / 2 / step) + 3;
        var place = painter.Transform;
        var (left, right) = (Matrix4x4.CreateRotationZ(-Tilt), Matrix4x4.CreateRotationZ(Tilt));
        for (var row = -reach; row <= reach; row++)
        {
            for (var column = -reach; column <= reach; column++)
            {
                var toy = Pictures.Get(icons[Wrap(column + row * 2, icons.Length)], ToySize * Display.Scale);
                var middle = new Vector3((column + Wrap(row, 2) * 0.5f) * step, row * step, 0);
                painter.Transform = (Wrap(column + row, 2) == 0 ? right : left) * Matrix4x4.CreateTranslation(middle) * place;
                painter.Sprite(toy, Rect.Around(Vector2.Zero, toy.Size * (ToySize / MathF.Max(toy.Size.X, toy.Size.Y))), Color.White);
            }
        }

        painter.Transform = place;
    }

    private static int Wrap(int number, int count) => (number % count + count) % count;
}
