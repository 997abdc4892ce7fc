namespace Tumble.Maths;

/// <summary>A number for a text that is the same in each process, unlike the runtime's own: for names of files and for stored keys.</summary>
public static class TextHash
{
    public static int Of(string text)
    {
        int even = 5381, odd = 5381;
        for (int i = 0; i < text.Length && text[i] != 0; i += 2)
        {
            even = unchecked(even * 33 ^ text[i]);
            if (i + 1 == text.Length || text[i + 1] == 0)
                break;
            odd = unchecked(odd * 33 ^ text[i + 1]);
        }
        return unchecked(even + odd * 1566083941);
    }
}
