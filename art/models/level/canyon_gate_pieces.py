"""The canyon's gate in pieces."""
from kit import *

burst("canyon_gate", 22)
