namespace Hurtle.Services;

/// <summary>
/// The sibling games that promote each other. Their numbers are stored with the player's visits and never change; their names stand in remote
/// keys and in the catalogue.
/// </summary>
public enum DisplayAppEnumType
{
    NONE = -1,
    A_Alvenor = 0, B_Brasmoor = 1, C_Calvique = 2, D_Dunmarra = 3, E_Eskavel = 4, F_Fenlow = 5, G_Galdrith = 6, H_Harrowen = 7, I_Ilvanne = 8,
    K_Kestrow = 9, L_Lunavar = 10, O_Ombrisk = 11, Q_Quenvar = 12, R_Rosmarel = 13, S_Sablenor = 14, T_Trevask = 15, U_Ulmbrae = 16,
    V_Vardelle = 17, W_Wyndrel = 18, Y_Yarrowin = 19, Z_Zephrane = 20, B_Bellomir = 21, C_Corvanth = 22, D_Delvor = 23, A_Astrivel = 24,
    E_Elmquay = 25, G_Glenvore = 26, H_Hollendra = 27, I_Ivorelle = 28, K_Kelvarn = 29, L_Lindqvor = 30, M_Marrowby = 31, N_Nethrin = 32,
    P_Pallaway = 33, Q_Quorley = 34, S_Sorvane = 35, T_Tarnwick = 36,
}
