/*
 * Keeps a cached copy of one preference and passes changes on to Prefs. Getters and setters first
 * call the refresh method of their type, which reads Prefs only while the cache holds its "not
 * read" mark. The caches for int, float and text are separate and don't follow each other, so a
 * key should be used with one type; bool shares the int cache. Once a value is cached, a change
 * made to the key elsewhere goes unnoticed.
 */
namespace Utils;

/// <summary>
/// One key of the preferences, read once and written only when it changes. -1, and the empty text, stand for "not read yet" and so are
/// read anew each time.
/// </summary>
public sealed class StoredValue
{
    int _intValue = -1;
    float _floatValue = -1;
    string _stringValue = "";

    /// <summary>
    /// Each constructor sets the default of its own type only; the others stay 0 or empty.
    /// </summary>
    public StoredValue(string prefsName, int defaultValue = 0) => (PrefsName, DefaultIntValue) = (prefsName, defaultValue);
    public StoredValue(string prefsName, bool defaultValue) : this(prefsName, defaultValue ? 1 : 0) { }
    public StoredValue(string prefsName, float defaultValue) => (PrefsName, DefaultFloatValue) = (prefsName, defaultValue);
    public StoredValue(string prefsName, string defaultValue) => (PrefsName, DefaultStringValue) = (prefsName, defaultValue);

    public string PrefsName { get; }
    public int DefaultIntValue { get; set; }
    public float DefaultFloatValue { get; set; }
    public string DefaultStringValue { get; set; } = "";

    public int ValueInt
    {
        get
        {
            RefreshValueInt();
            return _intValue;
        }
        set
        {
            // Reads first, so that the comparison is with the stored value and not with the mark.
            // With a default of 5 and no stored key, setting 5 therefore writes nothing, and
            // setting 6 writes.
            RefreshValueInt();
            if (value == _intValue)
                return;
            _intValue = value;
            Prefs.SetInt(PrefsName, value);
        }
    }

    public bool ValueBool
    {
        // Only 1 is true; any other stored number reads as false.
        get => ValueInt == 1;
        set => ValueInt = value ? 1 : 0;
    }

    public float ValueFloat
    {
        get
        {
            RefreshValueFloat();
            return _floatValue;
        }
        set
        {
            RefreshValueFloat();
            // An exact comparison: the smallest difference is written, and NaN, which equals
            // nothing, is written each time.
            if (value == _floatValue)
                return;
            _floatValue = value;
            Prefs.SetFloat(PrefsName, value);
        }
    }

    public string ValueString
    {
        get
        {
            RefreshValueString();
            return _stringValue;
        }
        set
        {
            RefreshValueString();
            if (value == _stringValue)
                return;
            _stringValue = value;
            Prefs.SetString(PrefsName, value);
        }
    }

    /// <summary>
    /// The default is kept for later reads too, but counts only while nothing is cached: if
    /// GetInt(3) found no key and cached 3, GetInt(7) still returns 3.
    /// </summary>
    public int GetInt(int defaultValue = 0)
    {
        DefaultIntValue = defaultValue;
        return ValueInt;
    }

    public bool GetBool(bool defaultValue = false) => GetInt(defaultValue ? 1 : 0) == 1;

    public float GetFloat(float defaultValue = 0)
    {
        DefaultFloatValue = defaultValue;
        return ValueFloat;
    }

    public string GetString(string defaultValue = "")
    {
        DefaultStringValue = defaultValue;
        return ValueString;
    }

    public void SetInt(int value) => ValueInt = value;
    public void SetBool(bool value) => ValueBool = value;
    public void SetFloat(float value) => ValueFloat = value;
    public void SetString(string value) => ValueString = value;

    public void RefreshValueInt()
    {
        if (_intValue == -1)
            _intValue = Prefs.GetInt(PrefsName, DefaultIntValue);
    }

    public void RefreshValueFloat()
    {
        if (_floatValue == -1)
            _floatValue = Prefs.GetFloat(PrefsName, DefaultFloatValue);
    }

    public void RefreshValueString()
    {
        if (_stringValue.Length == 0)
            _stringValue = Prefs.GetString(PrefsName, DefaultStringValue);
    }
}
