/*
 * Maps keys such as "image.color" to a pair of delegates that read and write one property of a
 * bound component for a script. The table's typed Add overloads choose the conversion from JSON
 * and the check, and all end in one private Add that builds the pair. A write finds the component,
 * converts, checks, and only then hands the change to the view. Some text properties go through
 * ScriptedText, which keeps per label the numbers that its style can't hold, and TextAlignments
 * translates alignment numbers to and from a style.
 */
using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

/// <summary>One property that a script can read and write, of what a binding names.</summary>
/// <param name="Read">As the script gets it.</param>
/// <param name="Write">Converts and checks before it changes anything.</param>
internal sealed record ComponentProperty(Func<DynamicMiniGameBehaviour, string?, object?> Read, Action<DynamicMiniGameBehaviour, string?, JToken?> Write);

/// <summary>All such properties by their keys: the kind of thing, a point, and the property's name.</summary>
internal static class ComponentProperties
{
    /// <summary>
    /// The typed parameter of an entry's first lambda fixes what the binding must yield, and the
    /// type it returns picks the overload. Two trailing numbers are limits, one is a lower limit.
    /// Some entries convert units: a letter spacing of 0.05 reads as 5, a line spacing of 1.2 as
    /// 20, and a characterLimit of 0 stands for int.MaxValue, no limit. A margin is read as left,
    /// top, right, bottom, but its constructor is handed X, Z, Y, W. A key entered twice throws
    /// while this class is initialized.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, ComponentProperty> All = new Table
    {
        { "image.color", (Picture image) => image.Color, (image, color) => image.Color = color },
        { "image.fillAmount", (Picture image) => image.FillAmount, (image, value) => image.FillAmount = value, 0, 1 },
        { "image.preserveAspect", (Picture image) => image.KeepShape, (image, value) => image.KeepShape = value },
        { "image.raycastTarget", (Picture image) => image.Tappable, (image, value) => image.Tappable = value },

        { "text.text", (Label text) => text.Shown, (text, value) => text.Text = value },
        { "text.color", (Label text) => text.Color, (text, color) => text.Color = color },
        { "text.fontSize", (Label text) => ScriptedText.Of(text).Size, (text, value) => ScriptedText.Of(text).Size = value, 0 },
        { "text.enableAutoSizing", (Label text) => text.Style.AutoSize, (text, value) => ScriptedText.Of(text).AutoSize = value },
        { "text.fontSizeMin", (Label text) => text.Style.MinSize, (text, value) => text.Style = text.Style with { MinSize = value }, 0 },
        { "text.fontSizeMax", (Label text) => ScriptedText.Of(text).LargestSize, (text, value) => ScriptedText.Of(text).LargestSize = value, 0 },
        { "text.alignment", (Label text) => ScriptedText.Of(text).Alignment, (text, value) => ScriptedText.Of(text).Alignment = value, TextAlignments.Check },
        { "text.characterSpacing", (Label text) => text.Style.LetterSpacing * 100, (text, value) => text.Style = text.Style with { LetterSpacing = value / 100 } },
        { "text.lineSpacing", (Label text) => (text.Style.LineSpacing - 1) * 100, (text, value) => text.Style = text.Style with { LineSpacing = 1 + value / 100 } },
        {
            "text.margin", (Label text) => new Vector4(text.Margin.Left, text.Margin.Top, text.Margin.Right, text.Margin.Bottom),
            (text, value) => text.Margin = new(value.X, value.Z, value.Y, value.W)
        },
        { "text.raycastTarget", (Label text) => text.Tappable, (text, value) => text.Tappable = value },

        { "rect.anchoredPosition", (Element rect) => rect.Offset, (rect, value) => rect.Offset = value },
        { "rect.anchorMin", (Element rect) => rect.AnchorMin, (rect, value) => rect.AnchorMin = value },
        { "rect.anchorMax", (Element rect) => rect.AnchorMax, (rect, value) => rect.AnchorMax = value },
        { "rect.pivot", (Element rect) => rect.Pivot, (rect, value) => rect.Pivot = value },
        { "rect.sizeDelta", (Element rect) => rect.Size, (rect, value) => rect.Size = value },
        { "rect.offsetMin", (Element rect) => Low(rect), (rect, value) => Span(rect, value, High(rect)) },
        { "rect.offsetMax", (Element rect) => High(rect), (rect, value) => Span(rect, Low(rect), value) },

        { "transform.position", (SceneObject place) => place.WorldPosition, (place, value) => place.WorldPosition = value },
        { "transform.localPosition", (SceneObject place) => place.Position, (place, value) => place.Position = value },
        { "transform.localEulerAngles", (SceneObject place) => place.EulerAngles, (place, value) => place.EulerAngles = value },
        { "transform.localScale", (SceneObject place) => place.Scale, (place, value) => place.Scale = value },

        { "canvas.alpha", (Element group) => group.Alpha, (group, value) => group.Alpha = value, 0, 1 },
        { "canvas.interactable", (Element group) => group.Interactable, (group, value) => group.Interactable = value },
        { "canvas.blocksRaycasts", (Element group) => group.CatchesTaps, (group, value) => group.CatchesTaps = value },
        { "canvas.ignoreParentGroups", (Element group) => group.IgnoresParentGroups, (group, value) => group.IgnoresParentGroups = value },

        { "layout.minWidth", (Element item) => item.MinSize.X, (item, value) => item.MinSize = item.MinSize with { X = value } },
        { "layout.minHeight", (Element item) => item.MinSize.Y, (item, value) => item.MinSize = item.MinSize with { Y = value } },
        { "layout.preferredWidth", (Element item) => item.PreferredSize.X, (item, value) => item.PreferredSize = item.PreferredSize with { X = value } },
        { "layout.preferredHeight", (Element item) => item.PreferredSize.Y, (item, value) => item.PreferredSize = item.PreferredSize with { Y = value } },
        { "layout.flexibleWidth", (Element item) => item.Flexible.X, (item, value) => item.Flexible = item.Flexible with { X = value } },
        { "layout.flexibleHeight", (Element item) => item.Flexible.Y, (item, value) => item.Flexible = item.Flexible with { Y = value } },
        { "layout.ignoreLayout", (Element item) => item.IgnoreLayout, (item, value) => item.IgnoreLayout = value },

        { "scroll.horizontal", (ScrollArea area) => area.IsHorizontal, (area, value) => area.IsHorizontal = value },
        { "scroll.vertical", (ScrollArea area) => area.IsVertical, (area, value) => area.IsVertical = value },
        { "scroll.inertia", (ScrollArea area) => area.Coasts, (area, value) => area.Coasts = value },
        { "scroll.decelerationRate", (ScrollArea area) => area.CoastingKept, (area, value) => area.CoastingKept = value, 0, 1 },
        { "scroll.normalizedPosition", (ScrollArea area) => area.NormalizedPosition, (area, value) => area.NormalizedPosition = value },
        { "scroll.velocity", (ScrollArea area) => area.Velocity, (area, value) => area.Velocity = value },

        // What a script sets itself raises none of the events that it listens to.
        { "slider.value", (Slider slider) => slider.Value, (slider, value) => slider.Value = value },
        { "slider.minValue", (Slider slider) => slider.Minimum, (slider, value) => slider.Minimum = value },
        { "slider.maxValue", (Slider slider) => slider.Maximum, (slider, value) => slider.Maximum = value },
        { "slider.wholeNumbers", (Slider slider) => slider.WholeNumbers, (slider, value) => slider.WholeNumbers = value },
        { "slider.interactable", (Slider slider) => slider.Interactable, (slider, value) => slider.Interactable = value },
        { "toggle.isOn", (Switch toggle) => toggle.IsOn, (toggle, value) => toggle.IsOn = value },
        { "toggle.interactable", (Switch toggle) => toggle.Interactable, (toggle, value) => toggle.Interactable = value },
        { "input.text", (InputField field) => field.Text, (field, value) => field.Text = value },
        { "input.interactable", (InputField field) => field.Interactable, (field, value) => field.Interactable = value },
        { "input.readOnly", (InputField field) => field.IsReadOnly, (field, value) => field.IsReadOnly = value },
        {
            "input.characterLimit", (InputField field) => field.Limit == int.MaxValue ? 0 : field.Limit,
            (field, value) => field.Limit = value == 0 ? int.MaxValue : value, value => AtLeast("input.characterLimit", value, 0)
        },

        { "audio.volume", (AudioSource source) => source.Volume, (source, value) => source.Volume = value, 0, 1 },
        { "audio.pitch", (AudioSource source) => source.Pitch, (source, value) => source.Pitch = value, -3, 3 },
        { "audio.loop", (AudioSource source) => source.Loops, (source, value) => source.Loops = value },
        { "audio.mute", (AudioSource source) => source.IsMuted, (source, value) => source.IsMuted = value },
        { "animator.speed", (Animator animator) => animator.Speed, (animator, value) => animator.Speed = value, 0 },
    };

    /// <summary>
    /// The offset places the pivot, so the low corner lies pivot times size before it: offset (10,
    /// 0), pivot (0.5, 0.5) and size (100, 40) give (-40, -20), and High gives (60, 20).
    /// </summary>
    private static Vector2 Low(Element rect) => rect.Offset - rect.Pivot * rect.Size;

    private static Vector2 High(Element rect) => Low(rect) + rect.Size;

    /// <summary>
    /// The inverse of Low and High. A caller that moves one corner passes the other as it is now,
    /// computed before anything changes here. Moving the high corner of the example above to (80,
    /// 20) gives size (120, 40) and offset (20, 0), and the low corner stays at (-40, -20).
    /// </summary>
    private static void Span(Element rect, Vector2 low, Vector2 high)
    {
        rect.Size = high - low;
        // Reads the size just set, so it must come second; with the old size the low corner would
        // move.
        rect.Offset = low + rect.Pivot * rect.Size;
    }

    /// <summary>
    /// Both limits are themselves allowed. The key goes into the exception as the parameter's name,
    /// so that its message tells which property was refused.
    /// </summary>
    private static void AtLeast(string key, float value, float least, float most = float.MaxValue)
    {
        if (value < least || value > most)
            throw new ArgumentOutOfRangeException(key);
    }

    /// <summary>
    /// Derives from Dictionary so that the collection initializer above can call these overloads
    /// entry by entry.
    /// </summary>
    private sealed class Table : Dictionary<string, ComponentProperty>
    {
        /// <summary>
        /// An entry without limits still gets the range of finite floats, so an infinity would be
        /// refused.
        /// </summary>
        public void Add<T>(string key, Func<T, float> read, Action<T, float> write, float least = float.MinValue, float most = float.MaxValue) where T : class =>
            Add(key, read, write, ScriptValues.Float, value => AtLeast(key, value, least, most), static value => value);

        /// <summary>
        /// Has no default limits: an entry for an integer must bring its own check.
        /// </summary>
        public void Add<T>(string key, Func<T, int> read, Action<T, int> write, Action<int> check) where T : class =>
            Add(key, read, write, ScriptValues.Int, check, static value => value);

        public void Add<T>(string key, Func<T, bool> read, Action<T, bool> write) where T : class => Add(key, read, write, ScriptValues.Bool, null, static value => value);

        public void Add<T>(string key, Func<T, string> read, Action<T, string> write) where T : class => Add(key, read, write, ScriptValues.Text, null, static value => value);

        /// <summary>
        /// Vectors and colors are shown through ScriptValues.Write, while numbers, booleans and
        /// text go out as they are.
        /// </summary>
        public void Add<T>(string key, Func<T, Vector2> read, Action<T, Vector2> write) where T : class => Add(key, read, write, ScriptValues.Vector2, null, ScriptValues.Write);

        public void Add<T>(string key, Func<T, Vector3> read, Action<T, Vector3> write) where T : class => Add(key, read, write, ScriptValues.Vector3, null, ScriptValues.Write);

        public void Add<T>(string key, Func<T, Vector4> read, Action<T, Vector4> write) where T : class => Add(key, read, write, ScriptValues.Vector4, null, ScriptValues.Write);

        public void Add<T>(string key, Func<T, Color> read, Action<T, Color> write) where T : class => Add(key, read, write, ScriptValues.Color, null, ScriptValues.Write);

        /// <summary>
        /// The binding is looked up anew at each read and write, so nothing here holds on to a
        /// component between calls. Whatever T an entry names is what GetBinding is asked for.
        /// </summary>
        private void Add<T, TValue>(string key, Func<T, TValue> read, Action<T, TValue> write, Func<JToken?, TValue> convert, Action<TValue>? check, Func<TValue, object?> show)
            where T : class => base.Add(key, new((view, binding) => show(read(view.GetBinding<T>(binding))), (view, binding, token) =>
        {
            var component = view.GetBinding<T>(binding);
            // Conversion and check both throw before the view is told of a change: 1.5 for
            // "image.fillAmount" fails against its upper limit of 1 and leaves the picture as it
            // was.
            var value = convert(token);
            check?.Invoke(value);
            // The write isn't made here directly: the view gets the new value together with
            // delegates that read the present one and set another on this same component.
            view.WriteRememberedProperty(component, key, value, () => read(component), changed => write(component, changed));
        }));
    }
}

/// <summary>What scripts have written of a text and its style has no place for, so that they read it back.</summary>
internal sealed class ScriptedText
{
    /// <summary>
    /// Keyed by the label itself and held weakly: an entry lasts as long as its label and doesn't
    /// keep it alive, even though the entry refers back to it.
    /// </summary>
    private static readonly ConditionalWeakTable<Label, ScriptedText> All = [];

    private readonly Label _label;
    /// <summary>
    /// Null until a script writes a size or a largest size; until then the style answers.
    /// </summary>
    private float? _size;
    private float? _largestSize;
    /// <summary>
    /// The number exactly as written, since several numbers can lead to the same style.
    /// </summary>
    private int? _alignment;

    private ScriptedText(Label label) => _label = label;

    public float Size
    {
        // May differ from the style's size, which shows the largest one while the text sizes
        // itself: with 20 written here, 40 as LargestSize and AutoSize on, the style holds 40 and
        // this still reads 20.
        get => _size ?? _label.Style.Size;
        set
        {
            _size = value;
            ShowSize();
        }
    }

    /// <summary>It counts only for a text that chooses its size itself.</summary>
    public float LargestSize
    {
        get => _largestSize ?? _label.Style.Size;
        set
        {
            // Saves the present size before ShowSize may overwrite it in the style. A text of size
            // 24 that gets a largest size of 40 still reads 24 as its Size, and returns to 24 when
            // AutoSize is turned off. So _largestSize is never set without _size.
            _size ??= _label.Style.Size;
            _largestSize = value;
            ShowSize();
        }
    }

    /// <summary>
    /// Has no getter, since the style holds the flag itself and the table reads it there.
    /// </summary>
    public bool AutoSize
    {
        set
        {
            _label.Style = _label.Style with { AutoSize = value };
            // The flag decides which of the two sizes the style shows, so the size is chosen again
            // after each change of it.
            ShowSize();
        }
    }

    public int Alignment
    {
        // The written number counts only while applying it would change nothing. A script that
        // wrote 4098 reads 4098 back, though 514 gives the same style; once other code has moved
        // the text elsewhere, the number is worked out from the style instead. 65535 applies to no
        // part of the style, so it reads back whatever the style has become.
        get => _alignment is { } written && TextAlignments.Apply(_label.Style, written) == _label.Style ? written : TextAlignments.Of(_label.Style);
        set
        {
            _alignment = value;
            _label.Style = TextAlignments.Apply(_label.Style, value);
        }
    }

    /// <summary>
    /// Creates the entry at the first use, also when a script only reads; later calls for the same
    /// label get the same one.
    /// </summary>
    public static ScriptedText Of(Label label) => All.GetValue(label, static label => new(label));

    /// <summary>
    /// The largest size is shown only if the text sizes itself and a script has set one; in the
    /// other cases it is Size, which falls back to the style's own and so changes nothing.
    /// </summary>
    private void ShowSize() => _label.Style = _label.Style with { Size = (_label.Style.AutoSize ? _largestSize : null) ?? Size };
}

/// <summary>The places of a text as scripts write them: a line's place by its height, and one by its side.</summary>
internal static class TextAlignments
{
    /// <summary>
    /// Accepted by Check as a special case, as its upper part, 65472, is no entry of Heights. Apply
    /// returns the style untouched for it.
    /// </summary>
    private const int Converted = 65535;

    /// <summary>
    /// Of uses the numeric value of a style's Place as an index here, and that of Align in Sides,
    /// so the order of both arrays must follow those enums.
    /// </summary>
    private static readonly int[] Heights = [256, 512, 1024, 2048, 4096, 8192];
    private static readonly int[] Sides = [1, 2, 4, 8, 16, 32];

    public static void Check(int value)
    {
        // The lowest six bits are the side, the rest the height. 514 splits into 512 and 2 and
        // passes; 512 alone has side 0, and 769 has height 768, so both are refused.
        if (value != Converted && !(Heights.Contains(value & ~63) && Sides.Contains(value & 63)))
            throw new ArgumentException("Invalid text.alignment.");
    }

    /// <summary>
    /// Gives one number for each style, not always the one it came from: 1024 and 2048 both lead to
    /// the bottom, and only one of them can come back.
    /// </summary>
    public static int Of(TextStyle style) => Heights[(int)style.Place] + Sides[(int)style.Align];

    /// <summary>Letters on the base line stand at the foot, and those between the lines in the middle. Lines are never stretched.</summary>
    public static TextStyle Apply(TextStyle style, int value) => value == Converted ? style : style with
    {
        Place = (value & ~63) switch { 256 => TextPlace.Top, 1024 or 2048 => TextPlace.Bottom, _ => TextPlace.Middle },
        Align = (value & 63) switch { 2 or 32 => TextAlign.Center, 4 => TextAlign.Right, _ => TextAlign.Left },
    };
}
